#pragma once
#include "Data/Models/StoreOffers.h"

namespace Tessarin {

// The backend's state of each offer for this player: its tier and how often it was bought. All by the offer's id.
class StoreOfferDataController final : public Tracked {
 public:
  // None is ever removed.
  const Map<Shared<StoreOfferStateData>>& GetStoreOffers() const { return _storeOffers; }
  // What the offers of the last update have given.
  const Map<List<Models::ReceivedReward>>& GetLastReceivedRewards() const { return _lastReceivedRewards; }

  void UpdateData(const List<StoreOfferData>& updatedStoreOffers) {
    _lastReceivedRewards.clear();
    for (const auto& [id, offer, rewards] : updatedStoreOffers) {
      _storeOffers[id] = offer;
      _lastReceivedRewards[id] = rewards;
    }
    OnStoreOfferStatesUpdated();
  }

  Event<> OnStoreOfferStatesUpdated;

 private:
  Map<Shared<StoreOfferStateData>> _storeOffers;
  Map<List<Models::ReceivedReward>> _lastReceivedRewards;
};

}  // namespace Tessarin
