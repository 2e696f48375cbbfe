#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

// Which squad missions are on offer, and when the backend will renew them. The last state that comes counts, whatever
// its version.
class SquadMissionsDataController final : public Tracked,
                                          public IServerDataReceiver<SquadMissionsSplinteredState> {
 public:
  const List<Text>& GetActiveSquadMissionIds() const { return _data.activeSquadMissionIds; }
  // Unix seconds; 0 before the first state.
  std::int64_t GetNextRefreshTime() const { return _data.refreshTime; }

  void UpdateData(const SquadMissionsSplinteredState& receivedData) override {
    _data = receivedData.data;
    OnDataUpdated();
  }
  // Raises no event, and the refresh time stays.
  void DeleteData(const SquadMissionsSplinteredState&) override { _data.activeSquadMissionIds.clear(); }

 private:
  SquadMissionsServerData _data;
};

}  // namespace Tessarin
