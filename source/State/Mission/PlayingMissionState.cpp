/*
 * Runs the fight of a mission and decides how it ends. OnEnter connects the objectives, the hero,
 * the exit, the boss and the rewards to callbacks. The endings arrive as flags, which
 * GetTransition turns into the failed or the cleared state. KeepVictory stores a success as soon
 * as it is decided, which can be well before the player leaves the room. The waves start at once,
 * or after the room-enter sequences when a dialogue comes first. OnExit claims what completed
 * waves still owe and releases the recorder and the controls.
 */
#include "State/Mission/PlayingMissionState.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Loading/DownloadController.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Mission/MissionAnalytics.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionClearedState.h"
#include "State/Mission/MissionControls.h"
#include "State/Mission/MissionFailedState.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionScreens.h"
#include "State/Mission/MissionStatsRecorder.h"
#include "State/Session/PerformanceController.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/FTUEEvents.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/PauseView.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "engine/camera/Camera.h"
#include "engine/input/Input.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"

namespace Tessarin {

// Both are defined here because the unique_ptr members need the complete MissionControls and
// MissionStatsRecorder to delete them, and the header only declares those classes.
PlayingMissionState::PlayingMissionState() = default;
PlayingMissionState::~PlayingMissionState() = default;

// ---- The start

void PlayingMissionState::OnEnter() {
  MissionHelper& mission = GetMission();
  _controls = std::make_unique<MissionControls>(mission);
  // The callback only sets a flag. The state changes later, in GetTransition, so nothing is torn
  // down while the controller is still raising its event.
  mission.GetObjectivesController().OnMainObjectiveFailed.add(this,
                                                              [this] { _isMainObjectiveFailed = true; });
  // Having nothing left to do secures the victory but doesn't end the state. The player can stay
  // in the room until the exit or the screens raise the flag for the cleared state.
  mission.GetObjectivesController().OnNothingLeftToDo.add(this, &PlayingMissionState::KeepVictory);
  mission.GetScreens().OnLeftAfterVictory.add(this, [this] { _shouldTransitionToMissionCleared = true; });
  for (const Ref<IObjective>& objective : mission.GetObjectivesController().GetCurrentObjectives())
    objective->StartTimer();  // The screen shows the countdown from now on.
  // The recorder must exist before the encounters start, because KeepVictory and Update use it
  // without a null check.
  _recorder = std::make_unique<MissionStatsRecorder>(mission);
  FollowHero();
  mission.GetExitController()->OnTriggered.add(this,
                                               [this](bool) { _shouldTransitionToMissionCleared = true; });
  // Nobody fights while people talk. The screen and the statistics hear of the first wave.
  if (IsDialogAhead())
    GetMission().GetRoom().EncounterMonitors.GetEncounterMonitor()->HoldWaves();
  else
    StartEncounters();
  // A dialogue needs at least one sequence manager, so waves that were held above have a
  // completion to wait for.
  PlayRoomEnterSequences();
  mission.GetLayoutController().GetCamerasManager()->GetGameUICamera()->object().setActive(true);
  FollowPauseView();
  CountCoins();
  GetServices().performanceController->Start("Mission");
  mission.GetInteractiveObjectsController()->OnInteractiveObjectPickedUp.add(
      this, [this](const Text& rewardId, const Text& groupId) {
        GetMission().GetAnalytics().SendInteractiveObjectPickedupAnalytics(rewardId, groupId);
      });
  StartBossFight();
  FTUEEvents::SendEvent(GetServices().databaseController->GetDatabases()->FTUEDatabase->OnMissionStartEvent);
  DownloadRemoteAssets();
}

// OnEnter asks this to hold the waves, and HandleRoomEnterSequenceCompleted asks again to start
// them, so the answer must stay the same in between. A yes that became a no would leave the waves
// held, and a no that became a yes would start them twice. The monitor is tested first, which lets
// OnEnter call HoldWaves on it without a check of its own.
bool PlayingMissionState::IsDialogAhead() const {
  const MissionHelper& mission = GetMission();
  return mission.GetRoom().EncounterMonitors.GetEncounterMonitor() &&
         std::ranges::any_of(mission.GetScriptedSequenceManagers(),
                             [](const auto& manager) { return manager->GetDialogOverride("MissionStart"); });
}

void PlayingMissionState::StartEncounters() {
  EncounterMonitor* monitor = GetMission().GetRoom().EncounterMonitors.GetEncounterMonitor();
  if (!monitor) return;
  // The listener is added before InitializeEncounters, so that a wave completed during that call
  // is heard too.
  monitor->OnEncounterCompleted.add(this, [this](const std::string& encounter, bool) {
    for (const Ref<ScriptedSequenceManager>& manager : GetMission().GetScriptedSequenceManagers())
      forget(manager->PlayEncounterEndTimelineAsync(encounter));
  });
  monitor->InitializeEncounters();
}

void PlayingMissionState::FollowHero() {
  Hero& hero = *GetMission().GetCharactersController()->GetHero();
  // The failure waits until the animation behaviour reports the end of the knock-out, while the
  // analytics below listen to the hero's own event.
  hero.GetAnimationBehaviour()->OnKnockedOutCompleted.add(this, [this] {
    if (GetMission().IsVictoryDecided())  // Something that was thrown before has still hit him.
      _shouldTransitionToMissionCleared = true;
    else
      _isHeroKnockedOut = true;
  });
  hero.OnKnockedOut.add(this, [this](CharacterBase& fallen, const ActionModeCharacterData* attackerData) {
    GetMission().GetAnalytics().HandleHeroKnockedOut(fallen, attackerData);
  });
  hero.OnEvacuationStarted.add(this, [this] { EvacuateHero(/*isHeroVictorious=*/false); });
}

void PlayingMissionState::PlayRoomEnterSequences() {
  const std::vector<Ref<ScriptedSequenceManager>> managers = GetMission().GetScriptedSequenceManagers();
  // The counter gets the full number before the first sequence starts. With two managers it goes
  // 2, 1, 0. If it were raised inside the loop, a first sequence that completed at once would
  // bring it from 1 to 0 and end the intro before the second had begun.
  _scriptedSequenceSemaphore = static_cast<int>(managers.size());
  // Without managers, HandleRoomEnterSequenceCompleted is never called, so the pause listener has
  // to be registered here.
  if (managers.empty()) GetServices().lifecycleDispatcher->Register<IPauseListener>(this);
  for (const Ref<ScriptedSequenceManager>& manager : managers) {
    manager->OnRoomEnterSequenceCompleted.add(this, &PlayingMissionState::HandleRoomEnterSequenceCompleted);
    forget(manager->PlayEnterRoomSequenceAsync());
  }
}

// During the intro, the game isn't paused for other apps.
void PlayingMissionState::HandleRoomEnterSequenceCompleted(ScriptedSequenceManager& manager) {
  // Each manager may count only once. A second completion of the first of two managers would
  // otherwise take the counter from 1 to 0 while the other still plays.
  manager.OnRoomEnterSequenceCompleted.remove(this);
  if (--_scriptedSequenceSemaphore > 0) return;
  GetServices().lifecycleDispatcher->Register<IPauseListener>(this);
  // Without a dialogue, OnEnter has started the encounters already.
  if (IsDialogAhead()) StartEncounters();
}

// The fight must not go on meanwhile, because the game may start anew with another account.
static Task<> SignInDuringPauseAsync(SessionServices services, std::string provider, std::stop_token stop) {
  // The waiting screen lasts as long as this coroutine, whether the login succeeds or throws. The
  // parameters are taken by value, because the caller doesn't wait and its own variables may be
  // gone after the first suspension.
  const WaitingScreen waiting(*services.sessionUI);
  co_await services.vantorLoginHelper->LinkProvider(provider, /*isLoggingInFromSettings=*/true, stop);
}

void PlayingMissionState::FollowPauseView() {
  auto* pauseView = GetServices().sessionUI->FindView<PauseView>();
  pauseView->OnSettingsChanged.add(
      this, [this](const Text& setting, const Text& value) { HandleSettingsChanged(setting, value); });
  pauseView->OnLoginRequested.add(this, [this](const Text& providerKey) {
    forget(SignInDuringPauseAsync(GetServices(), std::string(providerKey.view()), GetExitToken()));
  });
}

// KeepVictory calls this again after ClaimWaveRewards has removed the listener. The header is
// looked up for each reward, because it may not be there.
void PlayingMissionState::CountCoins() {
  GetServices().rewardController->OnRewardPickedUp.add(this, [this](const Reward& reward) {
    auto* header = GetServices().sessionUI->FindView<GameplayHeaderView>();
    if (header && reward.type == Constants::RewardTypes::kCurrency &&
        reward.id == Constants::Currencies::kSoftCurrency)
      header->AddCurrency(reward.amount);
    // This calls the mission's KeepVictory, not the one of this class, which would claim the wave
    // rewards and replace this very listener while it runs.
    if (GetMission().IsVictoryDecided()) GetMission().KeepVictory();
  });
}

// What waits for the end of a wave belongs to the player already. It was announced when it began to wait.
void PlayingMissionState::ClaimWaveRewards() {
  // The listener goes first, so that coins counted at their announcement aren't added to the
  // header a second time. It stays removed, even when there is no monitor, so a caller that goes
  // on with the fight must call CountCoins afterwards.
  GetServices().rewardController->OnRewardPickedUp.remove(this);
  const EncounterMonitor* monitor = GetMission().GetRoom().EncounterMonitors.GetEncounterMonitor();
  if (!monitor) return;
  std::vector<int> completedWaveIds;
  monitor->FillCompletedWaveIds(completedWaveIds);
  GetServices().rewardController->ClaimWaveRewards(completedWaveIds);
}

void PlayingMissionState::KeepVictory() {
  // This method can run several times: when the objectives are done, when the boss gives up and
  // when the hero is evacuated. The test keeps later runs from raising the counter again, and it
  // must come before the mission's KeepVictory below. Adding 1 leaves other holders of the counter
  // intact: from 1 it goes to 2, and when the other holder lets go, 1 remains.
  if (!GetMission().IsVictoryDecided()) {  // Nothing that still flies or burns can hurt him.
    ActionModeCharacterData& hero = *GetMission().GetCharactersController()->GetHero()->GetCharacterData();
    hero.SetIsInvincibleCounter(hero.GetIsInvincibleCounter() + 1);
  }
  ClaimWaveRewards();
  CountCoins();
  _recorder->RecordRemainingHealth();
  GetMission().KeepVictory();
}

void PlayingMissionState::DownloadRemoteAssets() const {
  DownloadController& downloads = *GetServices().downloadController;
  // The exchange clears the request as it reads it, so the download starts once and later missions
  // don't repeat it unless the flag is set again.
  if (!std::exchange(downloads.ShouldDownloadRemoteAssetsInBackground, false)) return;
  forget(downloads.DownloadDependenciesAsync(DownloadController::RemoteContentKeys, {}));
}

// ---- The fight

void PlayingMissionState::Update(float deltaTime) {
  _recorder->Update(deltaTime);
  MissionScreens& screens = GetMission().GetScreens();
  // The back key is offered to the open screens after this, and must not close a menu that it has opened just before.
  if (std::exchange(_isPauseMenuWanted, false)) screens.OpenPauseMenu();
  // An error popup or the help centre may have come while the mission was loading or a scene kept the menu shut.
  const bool isInterrupted =
      GetServices().errorHandler->IsShowingPopup() || GetServices().customerSupportController->IsOpen();
  if (isInterrupted && !IsPlayingIntro() && !screens.IsPauseMenuOpen()) screens.OpenPauseMenu();
  // A press in frame 10 opens the menu in frame 11. While the menu is open, the key isn't stored,
  // or the menu would come back after it was closed.
  _isPauseMenuWanted = Input::wentDown(Key::Escape) && !screens.IsPauseMenuOpen();
}

void PlayingMissionState::OnPause() { GetMission().GetScreens().OpenPauseMenu(); }

void PlayingMissionState::HandleSettingsChanged(const Text& setting, const Text& value) const {
  GetServices().analyticsDispatcher->LogEvent(
      SettingsChangeEvent({.setting_name = setting, .new_value = value}));
  if (setting == "Quality")
    GetMission()
        .GetLayoutController()
        .GetCommonRoomContainer()
        ->GetCameraScreenFX()
        ->ReapplyCurrentHealthRatio();
}

// ---- The boss

void PlayingMissionState::StartBossFight() {
  MissionHelper& mission = GetMission();
  const Ref<BossFightController>& bossFight = mission.GetBossFight().GetController();
  // Missions without a boss end here, so the helicopter flag can only be set where a controller
  // exists. HasBossWon relies on that.
  if (!bossFight) return;
  bossFight->Initialize(mission.GetMissionController(), *mission.GetCharactersController()->GetHero());
  bossFight->OnBossFightEventAdded.add(this, &PlayingMissionState::HandleBossFightEventAdded);
  bossFight->GetEvacuationByHelicopterSequence()->OnSequenceCompleted.add(
      this, [this] { _isHeroEvacuatedByHelicopter = true; });
  if (const Ref<BossFightView>& view = mission.GetBossFight().GetView())
    view->GetBossFightTimer()->OnTimerExpired.add(this, [this] { EvacuateHero(/*isHeroVictorious=*/false); });
}

void PlayingMissionState::HandleBossFightEventAdded(const BossFightEvent& bossFightEvent) {
  // The completed round is written before KeepVictory, so that it is already in the statistics
  // when the victory is kept.
  if (GetMission().GetBossFight().GetController()->IsBossGivingUp(bossFightEvent)) {
    // His timer stands still, so this last round is complete but for his way out.
    GetMission().GetMissionStatsController().SetBossLoopCompleted(bossFightEvent.LoopCount,
                                                                  bossFightEvent.TimeRemainingInLoop);
    KeepVictory();
  }
  if (bossFightEvent.IsHeroVictorious) EvacuateHero(/*isHeroVictorious=*/true);
}

void PlayingMissionState::EvacuateHero(bool isHeroVictorious) {
  MissionHelper& mission = GetMission();
  // A boss fight controller is required here, whichever event asks for the evacuation.
  const BossFightController& bossFight = *mission.GetBossFight().GetController();
  EvacuationByHelicopterSequence& evacuation = *bossFight.GetEvacuationByHelicopterSequence();
  // The timer, the hero and a boss event can each ask for the evacuation. The first one wins: a
  // timer that expires during a victorious flight changes nothing.
  if (evacuation.IsPlaying()) return;
  // The timer passes false, but a victory decided earlier turns it into true. In a fight for
  // points the result is kept even when this remains false, and the sequence is still told that
  // the hero didn't win.
  isHeroVictorious |= mission.IsVictoryDecided();
  if (isHeroVictorious || mission.GetMissionController().IsFoughtForPoints()) KeepVictory();
  _controls->StopFollowingCompanions();
  mission.GetScreens().ShowOnlyTheScene();
  evacuation.StartSequence(*mission.GetCharactersController()->GetHero(), bossFight.GetBoss().get(),
                           isHeroVictorious);
}

bool PlayingMissionState::HasBossWon() const {
  return _isHeroEvacuatedByHelicopter && !GetMission().IsVictoryDecided() &&
         !GetMission().GetBossFight().GetController()->IsHeroVictorious();
}

// ---- The end

Transition PlayingMissionState::GetTransition() {
  const MissionController& mission = GetMission().GetMissionController();
  if (_isHeroKnockedOut || _isMainObjectiveFailed || HasBossWon() ||
      mission.GetProgressionState() == MissionProgressionState::Abandoned) {
    mission.NotifyMissionEnded(false);
    return Transition::Sibling<MissionFailedState>(GetParameters<MissionRun>());
  }
  // The helicopter flag alone is enough here, because a pick-up that counts as a defeat has been
  // caught by HasBossWon above.
  if (_shouldTransitionToMissionCleared || _isHeroEvacuatedByHelicopter) {
    mission.NotifyMissionEnded(true);
    return Transition::Sibling<MissionClearedState>(GetParameters<MissionRun>());
  }
  return Transition::None();
}

void PlayingMissionState::OnExit() {
  const MissionHelper& mission = GetMission();
  // Claiming must come before the reset, which would otherwise discard what completed waves still
  // hold for the player.
  ClaimWaveRewards();
  GetServices().rewardController->ResetWaveRewards();
  if (const Ref<BossFightController>& bossFight = mission.GetBossFight().GetController())
    bossFight->GetEvacuationByHelicopterSequence()->StopSequence();
  // The recorder refers to the mission, so it writes its last values and is released here, while
  // the mission is still at hand. The check covers an exit before OnEnter has created it.
  if (_recorder) _recorder->RecordRemainingHealth();
  _recorder = nullptr;
  _controls = nullptr;
  // The loop runs over a copy, so that deactivating a companion can't disturb it by changing the
  // controller's list.
  for (const Ref<CharacterBase>& character :
       std::vector(mission.GetCharactersController()->GetAllCharacters()))
    if (auto* companion = dynamic_cast<Companion*>(character.get()); companion && companion->IsActive())
      companion->Deactivate();
  GetServices().performanceController->Stop();
}

}  // namespace Tessarin
