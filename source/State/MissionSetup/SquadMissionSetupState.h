#pragma once
#include "State/MissionSetup/SquadMissionsState.h"
#include "State/StateRoles.h"

namespace Tessarin {

class SquadMissionSetupView;
struct ActiveSquadMission;
struct InformationPopupData;

// The choice of characters for a squad mission. A link with the mission's id can lead here.
class SquadMissionSetupState final : public SquadMissionsState, public IBackableState {
 public:
  struct Parameters {
    // Null when a link names the mission.
    std::shared_ptr<const Tessarin::ActiveSquadMission> ActiveSquadMission;
  };

  StateContext GetBackStateData() const override;

 protected:
  void PrepareEntry() override;
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;
  // No squad mission ends on this screen.
  void ClaimSquadMission(const ActionInstance&, SquadClaim) override {}

 private:
  std::shared_ptr<const ActiveSquadMission> FindTarget() const;
  void ShowView();
  void ListenToView();
  void HandleStartMissionRequested();
  void HandleResetTimerExpired(const std::shared_ptr<InformationPopupData>& popup);

  Ref<SquadMissionSetupView> _squadMissionSetupView;
  std::shared_ptr<const ActiveSquadMission> _activeSquadMission;
  // The ids of the definitions; empty for an empty slot.
  Text _selectedHero = "";
  std::vector<Text> _selectedCompanions{"", "", ""};
  bool _hasActionQueueChanged = false;
};

}  // namespace Tessarin
