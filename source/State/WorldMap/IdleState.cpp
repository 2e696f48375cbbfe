#include "State/WorldMap/IdleState.h"

#include "Utilities/Time/VantorTimeExtensions.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"

namespace Tessarin {

void IdleState::OnEnter() {
  _allowRebootHandle = GetServices().rebootController->AllowReboot();
  GetServices().lifecycleDispatcher->Register(this);
}

void IdleState::OnExit() {
  GetServices().rebootController->Release(_allowRebootHandle);
  GetServices().lifecycleDispatcher->Unregister(this);
}

void IdleState::OnPause() {
  _pausedTimestamp = VantorTimeExtensions::NowInSeconds(*GetServices().vantorTime);
}

void IdleState::OnUnpause() {
  const std::optional<double> pausedTimestamp = std::exchange(_pausedTimestamp, std::nullopt);
  if (pausedTimestamp &&
      VantorTimeExtensions::NowInSeconds(*GetServices().vantorTime) - *pausedTimestamp >= kPauseRebootTime)
    forget(GetServices().rebootController->ForceRebootAsync());
}

// Open place: each target's menu as an Inner<…>() state: Shop, Inbox, Character, StandardMissionSetup, SquadMissionSetup,
// Challenges, Dinosaur, Sanctuary, MapSettings, WelcomeBack, SquadMissionList, SkipMissionState, Credits, Legal and News.
// Every other target is the MissionSelectionState, which is told whether it is the first one since the entry.
Transition IdleState::GetTransition() { return Transition::None(); }

}  // namespace Tessarin
