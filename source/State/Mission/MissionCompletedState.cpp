/*
 * Runs the results screen from the end of the fight to the way out. On entry it quiets the
 * mission's sequences and views, shows the EndMissionView and waits for the report to the backend,
 * whose end decides whether rewards are withdrawn and whether the leaderboard is asked again. When
 * the player closes the view, the league at entry is compared with the present one, and
 * GetTransition holds back until crates and league popup are finished. _previousPlayerScore is the
 * key to the league part: it is set last in TrackLeague, so when it has a value, _currentEvent and
 * _currentLeaderboardScores are set too.
 */
#include "State/Mission/MissionCompletedState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupData.h"
#include "Data/Popups/LeaguePopupData.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/EventDates.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "GameData/GameContent.h"
#include "GameData/Leaderboards.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionScreens.h"
#include "State/Notice.h"
#include "State/Sequences/DialogManager.h"
#include "State/Session/RateAppController.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/UnseenRewards.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Events/LeaguesPopup.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/GameView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/EndMissionView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "engine/device/Device.h"
#include "engine/text/Unicode.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

bool MissionCompletedState::IsAbandoned() const {
  return GetMission().GetMissionController().GetProgressionState() == MissionProgressionState::Abandoned;
}

bool MissionCompletedState::IsSuccessful() const {
  return GetMission().GetMissionController().GetProgressionState() == MissionProgressionState::Succeeded;
}

// ---- The start

void MissionCompletedState::OnEnter() {
  // Kept from the start, so that the subscriptions made now and the way out chosen later follow
  // the same answer even if the mode changes in between.
  _isAnonymousOnEnter = GetTessarinStateMachine().IsAnonymousMode();
  GetMission().GetScreens().UnsubscribeFromSequenceManagers();
  TellTutorial();
  GetServices().dialogManager->ForceStopDialog();
  HideMissionViews();
  ShowEndMissionView();
  // Has to come before the report is handled, as the view above has to.
  // HandleEndMissionRequestDone may run within this same call, and it uses _endMissionView and
  // _previousPlayerScore.
  TrackLeague();
  // The report may have ended before.
  if (GetMission().IsEndMissionRequestPending())
    GetMission().OnEndMissionRequestDone.add(this, &MissionCompletedState::HandleEndMissionRequestDone);
  else
    HandleEndMissionRequestDone();
}

// A victory fires the tutorial's success event. A defeat stops the running sequences as long as
// the main tutorial isn't finished. An abandoned mission does neither.
void MissionCompletedState::TellTutorial() const {
  FTUEController& tutorial = *GetServices().ftueController;
  if (IsSuccessful()) {
    tutorial.FireDirectorEvent(
        GetServices().databaseController->GetDatabases()->FTUEDatabase->OnMissionEndSuccessEvent);
    // Counts for victories alone, so a lost or abandoned mission doesn't reach the rating logic
    // from here.
    GetServices().rateAppController->HandleMissionCleared();
  } else if (!IsAbandoned() && !tutorial.IsLastMainFTUESequenceCompleted()) {
    tutorial.ForceStopAllSequences();
  }
}

// These views may still be closing.
void MissionCompletedState::HideMissionViews() const {
  const TessarinSessionUISubsystem& ui = *GetServices().sessionUI;
  const auto hide = [](const TessarinView* view) {
    if (view) view->object().setActive(false);
  };
  hide(ui.FindView<GameplayHeaderView>());
  hide(ui.FindView<GameView>());
  hide(ui.FindView<BossFightView>());
}

void MissionCompletedState::ShowEndMissionView() {
  MissionHelper& mission = GetMission();
  const MissionController& controller = mission.GetMissionController();
  // Level and XP are the values that MissionHelper read in its constructor, so they show where the
  // player stood before this mission's rewards.
  EndMissionViewData data{.Mission = &controller.GetMission(),
                          .Difficulty = controller.GetDifficulty(),
                          .IsMissionSuccessful = IsSuccessful(),
                          .IsMissionAbandoned = IsAbandoned(),
                          .StartMissionLevel = mission.GetStartMissionValues().Level,
                          .StartMissionXp = mission.GetStartMissionValues().Xp,
                          .BossFightDefinitionData = controller.GetBossFight(),
                          .BossFightPoints = mission.GetBossFight().GetPointsProvider(),
                          .MissionStats = mission.GetMissionStatsController().GetMissionStats(),
                          .WavesEncounterData = mission.LastMultiWavesEncounterData,
                          .MissionTag = controller.GetMissionFaction()};
  // Must be filled in before the data is moved into the view below.
  mission.GetObjectivesController().FillObjectivesDataList(data.ObjectivesData);

  _endMissionView = GetServices().sessionUI->ShowView<EndMissionView>({.Data = std::move(data)});
  _endMissionView->OnOpenCrate.add(this, &MissionCompletedState::HandleOpenGeneriqueRewards);
  // Without an account the view's rewards are not unfrozen from here. The mode at entry decides
  // this, as it does for the unseen crates and the way out.
  if (!_isAnonymousOnEnter)
    _endMissionView->OnUnfreezeRewards.add(this, [this](const List<Reward>& rewards) {
      GetServices().frozenCurrenciesManager->UnfreezeCurrencies(rewards, /*skipSequence=*/false,
                                                                /*isReturningFromMission=*/true);
    });
  ListenForAdverts();
  _endMissionView->OnCloseRequested.add(this, &MissionCompletedState::HandleEndMissionViewClosed);
  // When the device has no network as the view opens, a connection popup may cover the results.
  // This subscription exists for that case alone and ends itself in HandlePopupClosed.
  if (Device::facts().network == engine::Network::None)
    GetServices().popupController->OnPopupClosed.add(this, &MissionCompletedState::HandlePopupClosed);
}

// Starts the results again, because the popup has covered them.
void MissionCompletedState::HandlePopupClosed(const std::shared_ptr<PopupData>& popupData) {
  // Other popups are ignored, and so is a connection popup that will come back, because the
  // results would be covered again. In both cases the subscription stays and waits for the next
  // closing.
  if (!std::dynamic_pointer_cast<ConnectionLostErrorPopupData>(popupData) ||
      GetServices().popupController->WillComeBack(*popupData))
    return;
  // Removed before the view is set up again, so the results restart at most once.
  GetServices().popupController->OnPopupClosed.remove(this);
  _endMissionView->SetupView();
}

// ---- While the player looks at his results

void MissionCompletedState::Update(float) {
  // A tracked score whose request hasn't started yet counts as refreshing too. With a previous
  // score and no task the value is true, with a finished task it is false, and without a previous
  // score it is false from the start. So a player without a league entry waits for the report
  // alone.
  const bool isRefreshing =
      _previousPlayerScore && !(_getLeaderboardScoresTask && _getLeaderboardScoresTask->done());
  if (_endMissionView)
    _endMissionView->SetButtonInteractable(!GetMission().IsEndMissionRequestPending() && !isRefreshing);
}

// Puts the rewards of a crate in a view of their own, above the results. The view asks twice:
// first to unfreeze what it shows, then to collect.
void MissionCompletedState::HandleOpenGeneriqueRewards(const List<Reward>& rewards) {
  _genericRewardsView = GetServices().sessionUI->ShowView<GenericRewardsView>(
      {.Rewards = rewards, .DoobersView = GetServices().sessionUI->FindView<DoobersView>()});
  // Collecting counts as a click on the quit button of the results, so the player doesn't have to
  // leave two views one after the other.
  _genericRewardsView->OnCollectRequested.add(this, [this] { _endMissionView->HandleQuitClicked(); });
  _genericRewardsView->OnUnfreezeRewards.add(this, &MissionCompletedState::HandleUnfreezeRewards);
}

void MissionCompletedState::HandleUnfreezeRewards(const List<Reward>& displayedRewards,
                                                  const List<Reward>& allRewards) {
  // Unsubscribing first makes this happen once for this view, even if it asks again. Otherwise the
  // same rewards could be unfrozen twice.
  _genericRewardsView->OnUnfreezeRewards.remove(this);
  GetServices().frozenCurrenciesManager->UnfreezeCurrencies(displayedRewards);
  GetServices().gachaManager->TryLoadScene("mission_completed", displayedRewards, allRewards);
}

// ---- The league

void MissionCompletedState::TrackLeague() {
  // Each early return leaves _previousPlayerScore empty, and that alone switches off the league
  // part: no score request, no wait in Update and no popup. This is the normal case for a mission
  // without a boss fight, without a chapter group or outside an event with a leaderboard.
  const SessionServices& services = GetServices();
  const MissionController& mission = GetMission().GetMissionController();
  if (!mission.GetBossFight() || !mission.GetChapterGroup()) return;
  _currentEvent =
      services.gameDefinitionDataController->GetGameContent().Events.find(mission.GetChapterGroup()->eventId);
  if (!_currentEvent || isBlank(_currentEvent->leaderboardId)) return;
  const auto* scores = services.userDataController->GetLeaderboardsController().GetLeaderboards().find(
      _currentEvent->leaderboardId);
  if (!scores) return;
  // The shared pointer keeps the table alive for CreateLeagueIncreasePopupData, which looks the
  // player up in it a second time.
  _currentLeaderboardScores = *scores;
  const LeaderboardScore* own =
      _currentLeaderboardScores->ScoreByUserId.find(services.vantorLoginHelper->GetVantorUserId());
  if (!own) return;
  // Stored by value, so it stays as it was at entry even when the entry in the table changes. That
  // difference is what the league popup is made from.
  _previousPlayerScore = *own;
}

// The backend has the last word on what the player is shown.
void MissionCompletedState::TellWhatDoesNotCount() {
  const SessionServices& services = GetServices();
  const bool isRefused = GetMission().IsReportRefused();
  const double now = VantorTimeExtensions::NowInSeconds(*services.vantorTime);
  // Compared with the end of the last fights of the event. A defeat needs no such notice, and
  // without a tracked event _currentEvent is null and the check is false.
  const bool isEventOver =
      IsSuccessful() && _currentEvent &&
      now > static_cast<double>(EventDates::At(*_currentEvent, now).GetEndOfLastFights());
  // Both reasons can hold at once. The refusal then wins, so the player gets one popup and not
  // two. An event that is over leaves the rewards in the view; a refusal withdraws them.
  if (isRefused) _endMissionView->WithdrawRewards();
  if (isRefused || isEventOver)
    services.popupController->ShowPopup<InformationPopup>(
        isRefused ? MakeNotice("missionEnd_refused_title", "missionEnd_refused_desc")
                  : MakeNotice("missionEnd_eventOver_title", "missionEnd_eventOver_desc"));
}

// Runs once the report has ended, either through the callback or directly from OnEnter.
void MissionCompletedState::HandleEndMissionRequestDone() {
  TellWhatDoesNotCount();
  // TellWhatDoesNotCount has to run before this line, so that GetRewards is read after a refused
  // report has withdrawn the rewards.
  if (!_isAnonymousOnEnter) GetServices().gachaManager->KeepUnseenContents(_endMissionView->GetRewards());
  if (!_previousPlayerScore) return;
  // The task is stored in the member because Update watches it to release the button.
  // _currentEvent needs no check here, since a previous score implies it.
  Catch(_getLeaderboardScoresTask.emplace(LeaderboardsController::SendGetLeaderboardScoresRequestAsync(
      GetServices().backendCore.get(),
      {.IsWindow = true, .LeaderboardId = _currentEvent->leaderboardId, .Limit = 1})));
}

// A popup needs a league index that has fallen. From league 3 to league 2 the check 2 >= 3 fails
// and the popup is made; staying at 3 or dropping to 4 returns null. The index must also lie
// within rewardsCriteria: with three criteria, index 2 is accepted and index 3 is not.
std::shared_ptr<LeagueIncreasePopupData> MissionCompletedState::CreateLeagueIncreasePopupData() const {
  if (!_previousPlayerScore) return nullptr;
  const SessionServices& services = GetServices();
  // Looked up anew and not taken from _previousPlayerScore, because this is the present side of
  // the comparison.
  const LeaderboardScore* now =
      _currentLeaderboardScores->ScoreByUserId.find(services.vantorLoginHelper->GetVantorUserId());
  const Leaderboard* leaderboard =
      services.gameDefinitionDataController->GetLeaderboards().find(_currentEvent->leaderboardId);
  // League 0 is the highest.
  if (!now || !leaderboard || now->leagueIndex >= std::ssize(leaderboard->rewardsCriteria) ||
      now->leagueIndex >= _previousPlayerScore->leagueIndex)
    return nullptr;
  auto popup = std::make_shared<LeagueIncreasePopupData>();
  popup->PlayerLeagueIndex = now->leagueIndex;
  popup->PlayerPreviousPoints = _previousPlayerScore->score;
  popup->PlayerCurrentPoints = now->score;
  popup->RewardCriterias = leaderboard->rewardsCriteria;
  popup->LeagueDatabase = services.databaseController->GetDatabases()->LeagueDatabase.get();
  return popup;
}

// ---- The way on

void MissionCompletedState::HandleEndMissionViewClosed() {
  // Opens the first gate in GetTransition. The popup is created in this same call, so
  // GetTransition can't slip through between the closing of the view and the popup.
  _isEndMissionViewClosed = true;
  if (!_isAnonymousOnEnter)
    UnseenRewards::Forget(UnseenRewards::Origin::Crates);  // Those that he opens come anew.
  GetServices().ftueController->ForceStopAllSequences();
  // Created this late because the score request has had time to end: Update keeps the button
  // locked until then.
  _leagueIncreasePopup = CreateLeagueIncreasePopupData();
  if (_leagueIncreasePopup)
    GetServices().popupController->ShowPopup<LeagueIncreasePopup>(_leagueIncreasePopup);
}

Transition MissionCompletedState::GetTransition() {
  // His crates are opened before the world map loads.
  if (!_isEndMissionViewClosed || GetServices().gachaManager->IsOpeningCrates()) return Transition::None();
  // A popup that still waits behind another one counts as well, so the player sees it before the
  // world map comes.
  if (_leagueIncreasePopup && GetServices().popupController->IsShownOrWaiting(*_leagueIncreasePopup))
    return Transition::None();
  if (_isAnonymousOnEnter) {
    // Without an account the way out is a change of context and not a transition to a sibling.
    // That is why None is returned, and why the same target may be set again if this method is
    // asked once more.
    GetTessarinStateMachine().SetTargetContext(ContextType::AnonymousModeEnd);
    return Transition::None();
  }
  // The data is put together at the last moment, because HasWon in MissionHelper also depends on
  // the backend's answer and the rewards may have been withdrawn.
  return Transition::Sibling<WorldMapState>(
      {.TransitionType = WorldMapTransitionType::Mission,
       .LastPlayedMissionData = GetMission().GetLastPlayedMissionData(_endMissionView->GetMissionRewards())});
}

void MissionCompletedState::OnExit() {
  // The state can be left without a view or without audio, so both are checked before the sound is
  // posted on the view's object.
  if (AudioUtils::IsInstantiated() && _endMissionView)
    AudioController::PostEvent(AudioUtils::GetEvent().MissionExit, &_endMissionView->object());
  // MakeReport in MissionHelper reads the ids of these rewards. They may be cleared only after the
  // report was put together, which is why this waits for the exit.
  GetServices().rewardController->ClearCollectedRewards();
  GetServices().salesFlowController->TryOpenSalePopup("MissionCompleted", SalesFlowController::State::Exit);
}

}  // namespace Tessarin
