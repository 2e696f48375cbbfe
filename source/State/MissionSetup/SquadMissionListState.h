#pragma once
#include "State/MissionSetup/SquadMissionsState.h"
#include "State/StateRoles.h"

namespace Tessarin {

class SquadMissionListView;
struct ActiveSquadMission;

// The list of squad missions. The player sends squads, collects their rewards, or skips the remaining time.
class SquadMissionListState final : public SquadMissionsState, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::SquadMissionList, {}}; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  void ClaimSquadMission(const ActionInstance& action, SquadClaim claim) override;
  void HandleAdvertSkipFailed() override { RefreshView(); }

 private:
  void OpenView(const List<Text>& missionIds);
  void ListenToView();
  void RefreshView();  // Shows the present state of the player's data.
  void HandleResetTimerExpired();
  Task<> StartSquadMissionAsync(std::shared_ptr<const ActiveSquadMission> mission);
  Task<> ClaimSquadMissionAsync(ActionInstance action, SquadClaim claim);
  Task<> WaitForRequestAsync(Task<Aldoran::Network::RequestState> request);

  Ref<SquadMissionListView> _squadMissionListView;
};

}  // namespace Tessarin
