#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

// The available squad missions, and when the backend will replace them. The last state that arrives counts,
// whatever its version.
class SquadMissionsDataController final : public Tracked,
                                          public IServerDataReceiver<SquadMissionsSplinteredState> {
 public:
  const List<Text>& GetActiveSquadMissionIds() const { return _data.activeSquadMissionIds; }
  // Unix seconds; 0 until the first state has arrived.
  std::int64_t GetNextRefreshTime() const { return _data.refreshTime; }

  void UpdateData(const SquadMissionsSplinteredState& receivedData) override {
    _data = receivedData.data;
    OnDataUpdated();
  }
  // Raises no event, and keeps the refresh time.
  void DeleteData(const SquadMissionsSplinteredState&) override { _data.activeSquadMissionIds.clear(); }

 private:
  SquadMissionsServerData _data;
};

}  // namespace Tessarin
