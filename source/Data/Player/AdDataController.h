#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

// The number of adverts that the player has watched for each cost that is paid with adverts, by the cost's
// id.
class AdDataController final : public Tracked, public IServerDataReceiver<AdWatchedSplinteredState> {
 public:
  const Map<AdWatchedSplinteredState>& GetWatchedAdBalances() const { return _watchedAdBalances; }

  // The first count of a cost raises no event.
  void UpdateData(const AdWatchedSplinteredState& receivedData) override {
    const bool wasHeld = _watchedAdBalances.contains(receivedData.objectId);
    StoreUnlessOlder(_watchedAdBalances, receivedData.objectId, receivedData);
    if (wasHeld) OnDataUpdated();
  }
  void DeleteData(const AdWatchedSplinteredState& receivedData) override {
    _watchedAdBalances.erase(receivedData.objectId);
    OnDataUpdated();
  }

 private:
  Map<AdWatchedSplinteredState> _watchedAdBalances;
};

}  // namespace Tessarin
