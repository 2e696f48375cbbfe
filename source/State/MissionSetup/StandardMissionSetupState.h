#pragma once
#include "State/MissionSetup/SquadMissionsState.h"
#include "State/StateRoles.h"

namespace Tessarin {

class ChapterSetupController;
class MissionSetupController;
class StandardMissionSetupView;

// The choice of characters for a mission of the world map. The player pays for the mission and starts it. He
// may also play it for an advert, or skip a mission that he has won before.
class StandardMissionSetupState final : public SquadMissionsState, public IBackableState {
 public:
  StateContext GetBackStateData() const override;

 protected:
  void PrepareEntry() override;
  void OnEnter() override;
  void OnExit() override;
  void HandleOfferTooDear(const IStoreOffer& offer) override;
  Transition GetTransition() override;
  void ClaimSquadMission(const ActionInstance& action, SquadClaim claim) override;

 private:
  MissionSetupController& GetSetup() const;
  void ShowView();  // With the characters that are proposed for the mission.
  void ListenToView();
  void HandleMissionGenerated(const DataModels::Mission& mission);
  void RefreshBusyCharacters();

  void HandlePlayRequested();
  void HandleFreeAttemptRequested();
  Task<> StartFreeAttemptAsync();
  void HandleSkipRequested();
  Task<> SkipMissionAsync();
  bool HasBusyCharacters();                       // Also tells the player of them.
  bool CanAfford(const List<Cost>& costs) const;  // Missing currencies are reported to analytics.
  bool CanPay();
  void CompleteSetup();
  void LogButton(Text buttonName) const;

  const ActionInstance* FindActionOf(Character character) const;
  Task<> ClaimSquadMissionAsync(ActionInstance action, SquadClaim claim);
  void HandleSkipSquadMissionRequested(Character character);

  Ref<StandardMissionSetupView> _missionSetupView;
  std::string _shownMission;  // What Describe() returned when the screen opened.
  List<Cost> _missionCosts = noItems;
  Map<std::optional<double>> _busyEndDatesByCharacterId;      // See MissionSetupViewBase.
  std::shared_ptr<const IStoreOffer> _freeAttemptStoreOffer;  // Null if the mission has none.
  bool _isMissionSetupCompleted = false;                      // Whether the mission may begin.
  bool _isSkipInProgress = false;
  bool _shouldForceTransition = false;  // Whether a link leads to another mission.
};

}  // namespace Tessarin
