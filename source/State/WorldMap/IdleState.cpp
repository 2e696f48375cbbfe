/*
 * Turns the state machine's target context into the inner state for that menu, with mission
 * selection as the fallback. GetTransition builds a new transition only when the target has
 * changed, so the answer stays the same in between. OnEnter and OnExit bound the time in which a
 * reboot is allowed and pause events arrive, and OnPause and OnUnpause share one timestamp to
 * measure how long the player was away.
 */
#include "State/WorldMap/IdleState.h"

#include "State/Menus/ChallengeState.h"
#include "State/Menus/CharacterState.h"
#include "State/Menus/CreditsState.h"
#include "State/Menus/DinosaurState.h"
#include "State/Menus/InboxState.h"
#include "State/Menus/MapSettingsState.h"
#include "State/Menus/NewsState.h"
#include "State/Menus/SanctuaryState.h"
#include "State/Menus/ShopState.h"
#include "State/Menus/WelcomeBackState.h"
#include "State/MissionSetup/SkipMissionState.h"
#include "State/MissionSetup/SquadMissionListState.h"
#include "State/MissionSetup/SquadMissionSetupState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"

namespace Tessarin {

void IdleState::OnEnter() {
  // Kept because OnExit has to give back this same permission.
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
  // The exchange empties the timestamp, so a pause counts once and an unpause without one does
  // nothing. Paused at 1000 and back at 1900 gives 900, which is enough for a reboot; back at 1899
  // is not.
  const std::optional<double> pausedTimestamp = std::exchange(_pausedTimestamp, std::nullopt);
  if (pausedTimestamp &&
      VantorTimeExtensions::NowInSeconds(*GetServices().vantorTime) - *pausedTimestamp >= kPauseRebootTime)
    forget(GetServices().rebootController->ForceRebootAsync());
}

Transition IdleState::GetTransition() {
  const ContextType target = GetTessarinStateMachine().GetTargetContext().Type;
  // The empty cache differs from every target, so the first call builds a transition too.
  if (_cachedContextType != target) {
    _cachedContextType = target;
    _transitionCache = GetTransitionTo(target);
  }
  return _transitionCache;
}

Transition IdleState::GetTransitionTo(ContextType target) {
  switch (target) {
    case ContextType::StandardMissionSetup: return Transition::Inner<StandardMissionSetupState>();
    case ContextType::Shop: return Transition::Inner<ShopState>();
    case ContextType::SkipMissionState: return Transition::Inner<SkipMissionState>();
    case ContextType::Character: return Transition::Inner<CharacterState>();
    case ContextType::Dinosaur: return Transition::Inner<DinosaurState>();
    case ContextType::Sanctuary: return Transition::Inner<SanctuaryState>();
    case ContextType::Inbox: return Transition::Inner<InboxState>();
    case ContextType::Challenges: return Transition::Inner<ChallengeState>();
    case ContextType::WelcomeBack: return Transition::Inner<WelcomeBackState>();
    case ContextType::News: return Transition::Inner<NewsState>();
    case ContextType::SquadMissionList: return Transition::Inner<SquadMissionListState>();
    case ContextType::SquadMissionSetup: return Transition::Inner<SquadMissionSetupState>({});
    case ContextType::MapSettings: return Transition::Inner<MapSettingsState>();
    case ContextType::Credits: return Transition::Inner<CreditsState>();
    case ContextType::Legal: return Transition::Inner<LegalState>();
    default:
      if (!IsInOuterState<IWorldMapState>()) return Transition::None();  // There is nothing to choose from.
      // Only the first mission selection that this state builds gets true. Building it again for
      // the same target would turn the flag to false, so GetTransition must keep the result.
      return Transition::Inner<MissionSelectionState>(
          {.IsInitialAnimation = std::exchange(_isFirstTransition, false)});
  }
}

}  // namespace Tessarin
