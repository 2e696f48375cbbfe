/*
 * Keeps the game paused for a short delay once the room is ready, then hands over to
 * PlayingMissionState. OnEnter() starts the mission's screens, notes the time and ends the loading
 * state, Update() sets a flag when the delay is over, and GetTransition() acts on that flag and
 * passes the same MissionRun on.
 */
#include "State/Mission/WaitOnEnterMission.h"

#include "Core/ActionModeGameConstants.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionScreens.h"
#include "State/Mission/PlayingMissionState.h"
#include "Utilities/Time/TimeController.h"
#include "View/Mission/MissionLoadView.h"

namespace Tessarin {

void WaitOnEnterMission::OnEnter() {
  const SessionServices& services = GetServices();
  MissionHelper& mission = *GetParameters<MissionRun>().MissionHelper;
  mission.ForgetFreeAttempt();
  // The argument is true as soon as one of the mission's sequence managers is AlreadyHidden.
  mission.GetScreens().StartPlayingMission(std::ranges::any_of(mission.GetScriptedSequenceManagers(),
                                                               &ScriptedSequenceManager::AlreadyHidden,
                                                               &Ref<ScriptedSequenceManager>::operator*));
  // Taken from the real clock, because game time stands still during the pause. With a delay of 2
  // seconds, a snapshot of 100.0 completes the wait at 102.0.
  _enterRoomTimeSnapshot = Loop::exactRealTime();
  TimeController::Instance().PauseGame();
  mission.GetLoadingScreenController().FinishLoadingState();
  services.sessionUI->CloseView<MissionLoadView>();

  const auto endStep = [&times = *services.loadingTimeHelper](const std::string& context, const char* step) {
    // A step may have ended before, as the one for the app's start has on a later mission, so only
    // a running one is ended.
    if (times.IsStepRunning(context, step)) times.EndStep(context, step);
  };
  endStep(mission.GetMissionController().GetMission().identifier, MissionHelper::kLoadingTimeStep);
  endStep(LoadingTimeHelper::kAppBootContext, "launch_app_loading_time");
}

void WaitOnEnterMission::Update(float) {
  const double end = _enterRoomTimeSnapshot + ActionModeGameConstants::GetGameStartDelay();
  if (Loop::exactRealTime() >= end) _isWaitCompleted = true;
  // A menu that was opened meanwhile has let the time run when it closed.
  if (Loop::timeScale > 0) TimeController::Instance().PauseGame();
}

Transition WaitOnEnterMission::GetTransition() {
  if (!_isWaitCompleted) return Transition::None();
  return Transition::Sibling<PlayingMissionState>(GetParameters<MissionRun>());
}

void WaitOnEnterMission::OnExit() {
  // The player may have opened the menu meanwhile, and that keeps the game paused.
  if (!GetParameters<MissionRun>().MissionHelper->GetScreens().IsPauseMenuOpen())
    TimeController::Instance().ResumeGame();
}

}  // namespace Tessarin
