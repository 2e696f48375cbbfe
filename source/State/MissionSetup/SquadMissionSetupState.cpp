/*
 * Lets the player choose a hero and companions for one squad mission and ask the backend to start
 * it. The mission is found before entry, from the state's parameters or from the target context,
 * and without one the state goes straight back. Choices made in the view are kept here as
 * definition ids and then shown by the view. A change in the queue of squad missions sets a flag,
 * on which GetTransition() replaces the state by a new one for the same mission.
 */
#include "State/MissionSetup/SquadMissionSetupState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupData.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Templates/Databases.h"
#include "GameData/Actions.h"
#include "View/MissionSetup/SquadMissionSetupView.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

// Null stands for an empty slot and gives an empty id, so a whole list of companions can be
// converted without a check at the caller.
static Text GetDefinitionId(const CharacterSplinteredState* character) {
  return character ? character->data.definitionId.view() : "";
}

// ---- Entry and exit

std::shared_ptr<const ActiveSquadMission> SquadMissionSetupState::FindTarget() const {
  // A mission from the parameters is taken as it is, without a look at what is on offer now. Only
  // an id from the target context has to be among the offered ones.
  if (const auto& given = GetParameters<Parameters>().ActiveSquadMission) return given;
  const StateContext& target = GetTessarinStateMachine().GetTargetContext();
  const UserDataController& userData = *GetServices().userDataController;
  const List<Text>& offered = userData.GetSquadMissionsDataController().GetActiveSquadMissionIds();
  // The focus counts only when the target is this very screen. With a target of SquadMissionList
  // it would belong to another screen, so the result is null and OnEnter() goes back.
  if (target.Type != ContextType::SquadMissionSetup || std::ranges::count(offered, target.Focus) == 0)
    return nullptr;
  return SquadMissionUtils::MakeActiveSquadMission(target.Focus, userData,
                                                   *GetServices().gameDefinitionDataController);
}

void SquadMissionSetupState::PrepareEntry() { _activeSquadMission = FindTarget(); }

void SquadMissionSetupState::OnEnter() {
  if (!_activeSquadMission) {  // It isn't on offer any more.
    // The return after this is needed, because ShowView() reads the mission without a check for
    // null.
    GoBack();
    return;
  }
  ShowView();
  ListenToView();
}

void SquadMissionSetupState::OnExit() { GetServices().sessionUI->CloseView(_squadMissionSetupView.get()); }

// When other characters have become busy, the player has to choose again.
Transition SquadMissionSetupState::GetTransition() {
  // The new state begins with the flag at false and with empty slots, so one change of the queue
  // doesn't restart the screen again and again.
  if (!_hasActionQueueChanged) return Transition::None();
  return Transition::Sibling<SquadMissionSetupState>({.ActiveSquadMission = _activeSquadMission});
}

// The mission can be null here after an entry that found none, hence the check before its id is
// read.
StateContext SquadMissionSetupState::GetBackStateData() const {
  return {ContextType::SquadMissionSetup, _activeSquadMission ? _activeSquadMission->Data->id : Text()};
}

// ---- The screen

void SquadMissionSetupState::ShowView() {
  const SessionServices& services = GetServices();
  const UserDataController& userData = *services.userDataController;
  const auto& databases = services.databaseController->GetDatabases();
  SquadMissionSetupView::Parameters parameters;
  parameters.SlotRequirements = noItems;
  parameters.Rewards = _activeSquadMission->ActionData->rewards;
  SquadMissionUtils::FillBusyEndDatesByCharacterId(
      parameters.BusyEndDatesByCharacterId, SquadMissionUtils::GetDefaultActionQueue(userData), userData);
  parameters.Classes = databases->ClassDatabase;
  parameters.Characters = databases->CharacterDatabase;
  parameters.SquadMission = _activeSquadMission->Data;
  parameters.ActionDefinition = _activeSquadMission->ActionData;
  parameters.NextRefreshTime = userData.GetSquadMissionsDataController().GetNextRefreshTime();
  _squadMissionSetupView = services.sessionUI->ShowView<SquadMissionSetupView>(std::move(parameters));
  // The view starts with the same empty choice as the fields: no hero, and three null companions,
  // one for each entry of _selectedCompanions.
  _squadMissionSetupView->SetSelectedHero(nullptr);
  _squadMissionSetupView->SetSelectedCompanions(MissionSetupViewBase::Companions(_selectedCompanions.size()));
}

void SquadMissionSetupState::ListenToView() {
  SquadMissionSetupView& view = *_squadMissionSetupView;
  view.OnPlayRequested.add(this, &SquadMissionSetupState::HandleStartMissionRequested);
  view.OnBackRequested.add(this, &SquadMissionSetupState::GoBack);
  view.OnSetSelectedHeroRequested.add(this, [this](Character hero) {
    _selectedHero = GetDefinitionId(hero);
    _squadMissionSetupView->SetSelectedHero(hero);
  });
  view.OnSetSelectedCompanionsRequested.add(this, [this](const MissionSetupViewBase::Companions& companions) {
    // transform() writes into the three existing entries. A longer list would write past their end
    // and a shorter one would leave old ids behind, so a list of another size is ignored as a
    // whole, by the view too.
    if (companions.size() != _selectedCompanions.size()) return;
    std::ranges::transform(companions, _selectedCompanions.begin(), GetDefinitionId);
    _squadMissionSetupView->SetSelectedCompanions(companions);
  });
  view.OnResetTimerExpired.add(this, &SquadMissionSetupState::HandleResetTimerExpired);
  view.OnBusyCharacterSelected.add(this, [this](Character character) {
    ShowBusyCharacterPopup("busyCharacterSelected_desc", {character});
  });
  GetServices().userDataController->GetActionQueuesDataController().OnActionQueueUpdated.add(
      this, [this](const ActionQueueInstance& queue) {
        // Once set, the flag stays set: a later update of another queue gives true | false, which
        // is still true.
        _hasActionQueueChanged |= queue.definitionId == SquadMissionUtils::kSquadMissionsQueueDefinitionId;
      });
}

// ---- What the player wants

// The player leaves the screen at once. The list shows the result of the request.
void SquadMissionSetupState::HandleStartMissionRequested() {
  const UserDataController& userData = *GetServices().userDataController;
  // Looks the character up in the player's present data, not in the dates that the view was given
  // when it opened. An id that isn't among the owned characters counts as not busy.
  const auto isBusy = [&userData](const Text& id) {
    const CharacterSplinteredState* character = userData.GetOwnedCharacters().find(id);
    return character && !SquadMissionUtils::IsCharacterAvailable(*character, userData);
  };
  // The order decides which popup appears: the missing currency is offered only when nobody in the
  // squad is busy.
  if (isBusy(_selectedHero) || std::ranges::any_of(_selectedCompanions, isBusy) ||
      OfferMissingCurrency(_activeSquadMission->ActionData->costs))
    return;
  // Nothing waits for the request, since the state is left in the next step. It is given the
  // controllers and not this state.
  forget(SquadMissionUtils::SendStartMissionRequestAsync(
      *_activeSquadMission->Data, GetServices().userDataController.get(), GetServices().backendCore.get()));
  GoBack();
}

// A popup without buttons would give the player no way to confirm it, so the state goes back at
// once. Otherwise the first button leads back, and its listener is in place before the popup is
// shown.
void SquadMissionSetupState::HandleResetTimerExpired(const std::shared_ptr<InformationPopupData>& popup) {
  if (popup->Buttons.empty()) {
    GoBack();
    return;
  }
  popup->Buttons.front()->OnPressed.add(this, [this] { GoBack(); });
  GetServices().popupController->ShowPopup<InformationPopup>(popup);
}

}  // namespace Tessarin
