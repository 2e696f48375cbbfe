/*
 * Keeps the list of squad missions in step with the player's data and sends his starts and claims
 * to the backend. Changes of the squad missions, action queues or assignments lead to
 * RefreshView(), which shows the view again with new parameters. A start or claim locks the
 * buttons, and WaitForRequestAsync() awaits the answer, refreshes the list after a failure and
 * unlocks them.
 */
#include "State/MissionSetup/SquadMissionListState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/AssignmentsDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Templates/Databases.h"
#include "GameData/Actions.h"
#include "GameData/GameContent.h"
#include "State/Navigation/GoToController.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/MissionSetup/SkipSquadMissionPopup.h"
#include "View/MissionSetup/SquadMissionListView.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void SquadMissionListState::OnEnter() {
  const UserDataController& userData = *GetServices().userDataController;
  // Must come before ListenToView(), which dereferences the view that is opened here. The handlers
  // are added once on entry and not in OpenView(), because that runs again with each refresh.
  RefreshView();
  ListenToView();
  userData.GetSquadMissionsDataController().OnDataUpdated.add(this, &SquadMissionListState::RefreshView);
  userData.GetActionQueuesDataController().OnActionQueueUpdated.add(
      this, [this](const ActionQueueInstance&) { RefreshView(); });
  userData.GetAssignmentsDataController().OnAssignmentsDataUpdated.add(this,
                                                                       &SquadMissionListState::RefreshView);
  // The hub announces squad missions that the player hasn't seen here.
  KeyValueStoreUtils::SetFloat(
      Constants::PlayerPrefStrings::kSquadMissionNextRefreshTime,
      static_cast<float>(userData.GetSquadMissionsDataController().GetNextRefreshTime()));
}

void SquadMissionListState::OnExit() { GetServices().sessionUI->CloseView(_squadMissionListView.get()); }

// ---- The screen

void SquadMissionListState::OpenView(const List<Text>& missionIds) {
  const SessionServices& services = GetServices();
  SquadMissionListView::Parameters parameters;
  // An id for which no active mission can be made is left out of the list.
  for (const Text& id : missionIds)
    if (auto mission = SquadMissionUtils::MakeActiveSquadMission(id, *services.userDataController,
                                                                 *services.gameDefinitionDataController))
      parameters.SquadMissions.push_back(std::move(mission));
  parameters.CharacterDatabase = services.databaseController->GetDatabases()->CharacterDatabase;
  parameters.PopupController = services.popupController.get();
  parameters.NextRefreshTime =
      services.userDataController->GetSquadMissionsDataController().GetNextRefreshTime();
  parameters.LockKey = SquadMissionUtils::FindLock(*services.userDataController,
                                                   services.gameDefinitionDataController->GetGameContent());
  const StateContext& target = GetTessarinStateMachine().GetTargetContext();
  // The focus is taken over only when the player was sent to this list. Otherwise it would belong
  // to another screen.
  if (target.Type == ContextType::SquadMissionList) parameters.InitialFocusId = target.Focus;
  _squadMissionListView = services.sessionUI->ShowView<SquadMissionListView>(std::move(parameters));
}

void SquadMissionListState::RefreshView() {
  // Null means the first opening. A view that exists but is closed stays closed, so a late data
  // update doesn't bring it back.
  if (!_squadMissionListView || _squadMissionListView->IsOpen())
    OpenView(GetServices().userDataController->GetSquadMissionsDataController().GetActiveSquadMissionIds());
}

void SquadMissionListState::ListenToView() {
  SquadMissionListView& view = *_squadMissionListView;
  view.OnBackRequested.add(this, &SquadMissionListState::GoBack);
  view.OnGoRequested.add(this, [this](const SquadMissionListView::Mission& mission) {
    if (HasJustCollected()) return;
    // When OfferMissingCurrency() returns true, no request is sent, and the player has to press
    // the button again to start.
    if (!OfferMissingCurrency(mission->ActionData->costs)) forget(StartSquadMissionAsync(mission));
  });
  view.OnClaimRequested.add(
      this, [this](const ActionInstance& action) { ClaimSquadMission(action, SquadClaim::Completed); });
  view.OnPurchaseSkipPopupRequested.add(this, [this](const auto& popup) {
    // The handlers are attached before the popup is shown, so none of its events can be missed.
    ListenToSkipPopup(*popup);
    ShowPopup<SkipSquadMissionPopup>(popup);
  });
  view.OnTryCancelPopupRequested.add(this, [this](const std::shared_ptr<PopupData>& popup) {
    GetServices().popupController->TryToCancelPopup(popup);
  });
  view.OnResetTimerExpired.add(this, &SquadMissionListState::HandleResetTimerExpired);
  view.OnDinoRosterRequested.add(this, [this](const Text& characterId) {
    GetServices().goToController->GoToLocation({.location = "Dinosaur", .focus = characterId});
  });
}

// Requests new missions. The answer fills the list again.
void SquadMissionListState::HandleResetTimerExpired() {
  // Empties the list directly, because RefreshView() would take the ids from the player's data,
  // which the answer hasn't renewed yet.
  OpenView(noItems);
  forget(SquadMissionUtils::GetSquadMissionsRequestAsync(GetServices().backendCore.get()));
}

// ---- Start and end of a squad mission

Task<> SquadMissionListState::StartSquadMissionAsync(std::shared_ptr<const ActiveSquadMission> mission) {
  // Locked before the request is made, so that a second press can't start the mission twice. The
  // shared_ptr parameter keeps the mission alive while refreshes replace the list.
  _squadMissionListView->SetButtonsInteractability(false);
  co_await WaitForRequestAsync(SquadMissionUtils::SendStartMissionRequestAsync(
      *mission->Data, GetServices().userDataController.get(), GetServices().backendCore.get()));
}

void SquadMissionListState::ClaimSquadMission(const ActionInstance& action, SquadClaim claim) {
  forget(ClaimSquadMissionAsync(action, claim));
}

// Takes the action by value, because the view's reference may no longer be valid once the
// coroutine has been suspended.
Task<> SquadMissionListState::ClaimSquadMissionAsync(ActionInstance action, SquadClaim claim) {
  _squadMissionListView->SetButtonsInteractability(false);
  // Shows the rewards without waiting for the backend. It must stay before the next line, which
  // moves the action away.
  ShowSquadMissionRewards(*_squadMissionListView, action);
  co_await WaitForRequestAsync(SendClaimAsync(std::move(action), claim));
}

// Shows the prediction until the request has ended. After a failure, the list shows the real state.
Task<> SquadMissionListState::WaitForRequestAsync(Task<Aldoran::Network::RequestState> request) {
  // Captures the view and not the state, so the buttons are unlocked on each way out, even when
  // the state has ended during the wait.
  const engine::OnExit unlock([view = _squadMissionListView] {
    if (view) view->SetButtonsInteractability(true);
  });
  co_await request.settled();
  (void)GetServices();  // Ends it here when the player has left.
  // The error is tested first, so after a failure result() isn't read until the list has been
  // refreshed. A request that ended without an error but didn't succeed refreshes the list too.
  if (request.error() || request.result() != Aldoran::Network::RequestState::Succeeded) RefreshView();
  (void)request.result();
}

}  // namespace Tessarin
