#pragma once
#include "Data/Models/StoreOffers.h"

namespace Tessarin {

// The backend's state of each offer for this player: its tier and the number of purchases. All tables are by
// the offer's id.
class StoreOfferDataController final : public Tracked {
 public:
  // No offer is ever removed.
  const Map<Shared<StoreOfferStateData>>& GetStoreOffers() const { return _storeOffers; }
  // Returns the rewards of the offers in the last update.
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
