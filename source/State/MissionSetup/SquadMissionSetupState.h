#pragma once
#include "State/MissionSetup/SquadMissionsState.h"
#include "State/StateRoles.h"

namespace Tessarin {

class SquadMissionSetupView;
struct ActiveSquadMission;
struct InformationPopupData;

// The line-up of one squad mission, from which the player sends the squad away. A link leads here, with the mission's id.
class SquadMissionSetupState final : public SquadMissionsState, public IBackableState {
 public:
  struct Parameters {
    std::shared_ptr<const Tessarin::ActiveSquadMission>
        ActiveSquadMission;  // Null for the mission that the link names.
  };

  StateContext GetBackStateData() const override;

 protected:
  void PrepareEntry() override;
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;
  void ClaimSquadMission(const ActionInstance&, SquadClaim) override {
  }  // No squad mission ends on this screen.

 private:
  std::shared_ptr<const ActiveSquadMission> FindTarget() const;
  void ShowView();
  void ListenToView();
  void HandleStartMissionRequested();
  void HandleResetTimerExpired(const std::shared_ptr<InformationPopupData>& popup);

  Ref<SquadMissionSetupView> _squadMissionSetupView;
  std::shared_ptr<const ActiveSquadMission> _activeSquadMission;
  // The ids of their definitions, empty for nobody.
  Text _selectedHero = "";
  std::vector<Text> _selectedCompanions{"", "", ""};
  bool _hasActionQueueChanged = false;
};

}  // namespace Tessarin
