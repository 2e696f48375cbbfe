/*
 * Picks the music of a mission from three sources: changes of the state machine, enemies that aim
 * at the hero, and the objectives controller. Initialize listens to the state machine; entering
 * PlayingMissionState adds the listeners for the hero and the objectives, and leaving it removes
 * them. The handlers ask for music through SetState, which compares the request with _currentState
 * before it calls AudioController. The counts of _engagedEnemies choose between light combat,
 * heavy combat and objective music. Once the music of victory or failure is set, _isStateLocked
 * refuses changes until the next Initialize.
 */
#include "State/Mission/MissionAudioStateManager.h"

#include "Core/Sound/AudioController.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "State/Mission/MissionClearedState.h"
#include "State/Mission/MissionFailedState.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/PlayingMissionState.h"
#include "Utilities/Scene/GameObjectExtensions.h"

namespace Tessarin {
namespace {

bool IsBossOrObjective(const CharacterBase& enemy) {
  const ActionModeCharacterData& data = *enemy.GetCharacterData();
  return data.CharacterType == CharacterType::Boss || data.IsPartOfAnObjective;
}

}  // namespace

void MissionAudioStateManager::Initialize(TessarinStateMachine& stateMachine,
                                          std::shared_ptr<const MissionHelper> missionHelper) {
  // A second call before Destroy changes nothing, so the listeners are not added twice.
  if (_tessarinStateMachine) return;
  // The lock must be open before SetState below, or the exploration music would be refused.
  _isStateLocked = _isObjectiveComplete = false;
  _engagedEnemies.clear();
  // A stop source cannot be reset after request_stop, so a start after Destroy needs a new one.
  _end = std::stop_source();
  _tessarinStateMachine = &stateMachine;
  _missionHelper = std::move(missionHelper);
  stateMachine.OnStateEnter.add(this, &MissionAudioStateManager::HandleStateEntered);
  stateMachine.OnStateExit.add(this, &MissionAudioStateManager::HandleStateExited);
  SetState(AudioUtils::GetState().ExplorationState, Precedence::Override);
}

void MissionAudioStateManager::Destroy() {
  if (!_tessarinStateMachine) return;
  _end.request_stop();
  _tessarinStateMachine->OnStateEnter.remove(this);
  _tessarinStateMachine->OnStateExit.remove(this);
  _tessarinStateMachine = nullptr;
}

// ---- The states of the music

void MissionAudioStateManager::SetState(const PriorityAudioState& state, Precedence precedence) {
  // The lock comes first, so it holds against Override too.
  if (_isStateLocked || state.StateName == _currentState.StateName) return;
  // An equal number does not replace the current state: while 3 is playing, 2 gets through, but 3
  // and 4 are refused.
  if (precedence == Precedence::ByPriority && state.StatePriority >= _currentState.StatePriority) return;
  _currentState = state;
  AudioController::SetState(state);
}

void MissionAudioStateManager::SetFinalState(const PriorityAudioState& state) {
  SetState(state);
  // SetState goes by priority here and may have refused the state. The lock closes only if the
  // final state is really the current one.
  if (_currentState.StateName == state.StateName) _isStateLocked = true;
}

void MissionAudioStateManager::TryEndCombat() {
  // The music of a completed objective is not cut off when combat ends; ReturnToExplorationAsync
  // replaces it after its delay.
  if (_currentState.StateName != AudioUtils::GetState().ObjectiveCompletedState.StateName)
    SetState(AudioUtils::GetState().ExplorationState, Precedence::Override);
}

// ---- The course of the mission

void MissionAudioStateManager::HandleStateEntered(TessarinStateBase& state) {
  if (dynamic_cast<const MissionClearedState*>(&state))
    SetFinalState(AudioUtils::GetState().EndMissionVictoryState);
  if (dynamic_cast<const MissionFailedState*>(&state))
    SetFinalState(AudioUtils::GetState().EndMissionFailureState);
  if (!dynamic_cast<const PlayingMissionState*>(&state)) return;

  const Hero& hero = *_missionHelper->GetCharactersController()->GetHero();
  _heroTarget = &GameObjectExtensions::GetOrAddComponent<Target>(hero.object());
  _heroTarget->OnTargeterAdded.add(this, &MissionAudioStateManager::HandleTargeterAdded);
  ObjectivesController& objectives = _missionHelper->GetObjectivesController();
  objectives.OnMainObjectiveAudioZoneEntered.add(this, &MissionAudioStateManager::HandleObjectiveZoneEntered);
  objectives.OnMainObjectiveAudioZoneExited.add(this, &MissionAudioStateManager::HandleObjectiveZoneExited);
  objectives.OnAllMandatoryObjectivesCompleted.add(
      this, &MissionAudioStateManager::HandleAllMandatoryObjectivesCompleted);
}

void MissionAudioStateManager::HandleStateExited(TessarinStateBase& state) {
  if (!dynamic_cast<const PlayingMissionState*>(&state)) return;
  if (_heroTarget) _heroTarget->OnTargeterAdded.remove(this);
  ObjectivesController& objectives = _missionHelper->GetObjectivesController();
  objectives.OnMainObjectiveAudioZoneEntered.remove(this);
  objectives.OnMainObjectiveAudioZoneExited.remove(this);
  objectives.OnAllMandatoryObjectivesCompleted.remove(this);
}

// An enemy counts when it aims at the hero for the first time.
void MissionAudioStateManager::HandleTargeterAdded(TargetingBehaviour& targeter) {
  // The exchange reads the old flag and sets it in one step, so an enemy that loses the hero and
  // aims again is neither listed nor subscribed twice.
  if (!std::exchange(targeter.HasTargetedHeroBefore, true)) {
    CharacterBase& enemy = *targeter.GetCharacterBase();
    _engagedEnemies.emplace_back(&enemy);
    enemy.OnKnockedOut.add(this, &MissionAudioStateManager::HandleEngagedEnemyKnockedOut);
  }
  const StateAudio& states = AudioUtils::GetState();
  // Counted after the new enemy is listed, so it is included. If the minimums were 2 and 5, the
  // second enemy would ask for light combat and the fifth for heavy, while one alone would change
  // nothing. Heavy is tested first, because a count that reaches it also reaches light.
  const int others = CountEngagedEnemies(/*areBosses=*/false);
  if (CountEngagedEnemies(/*areBosses=*/true) >= 1)
    SetState(states.ObjectiveState);
  else if (others >= AudioUtils::GetMinimumEnemiesForHeavyCombatState())
    SetState(states.HeavyCombatState);
  else if (others >= AudioUtils::GetMinimumEnemiesForLightCombatState())
    SetState(states.LightCombatState);
}

// Counts them anew each time: an enemy of a later wave notices the hero before its objective claims it.
int MissionAudioStateManager::CountEngagedEnemies(bool areBosses) const {
  return static_cast<int>(std::ranges::count_if(_engagedEnemies, [&](const Ref<CharacterBase>& each) {
    // An empty reference counts in neither group.
    return each && IsBossOrObjective(*each) == areBosses;
  }));
}

void MissionAudioStateManager::HandleEngagedEnemyKnockedOut(CharacterBase& enemy,
                                                            const ActionModeCharacterData*) {
  enemy.OnKnockedOut.remove(this);
  // The enemy leaves the list before the counts below, which therefore tell who is still fighting.
  std::erase(_engagedEnemies, &enemy);
  if (CountEngagedEnemies(/*areBosses=*/true) > 0) return;
  // No boss or objective enemy is left here. If this was the last of them, the objective music is
  // due, even with others still engaged. Otherwise the music changes only when nobody is left:
  // going from five others to four keeps the current state.
  if (IsBossOrObjective(enemy))
    SetState(AudioUtils::GetState().ObjectiveCompletedState);
  else if (CountEngagedEnemies(/*areBosses=*/false) == 0)
    TryEndCombat();
}

void MissionAudioStateManager::HandleObjectiveZoneEntered() {
  if (!_isObjectiveComplete) SetState(AudioUtils::GetState().ObjectiveState);
}

void MissionAudioStateManager::HandleObjectiveZoneExited() {
  // An engaged boss or objective enemy keeps the objective music outside the zone as well.
  if (CountEngagedEnemies(/*areBosses=*/true) >= 1) return;
  const int others = CountEngagedEnemies(/*areBosses=*/false);
  // Leaving the zone may have to step down to a state with a higher priority number, which
  // ByPriority would refuse; hence Override.
  if (others >= AudioUtils::GetMinimumEnemiesForHeavyCombatState())
    SetState(AudioUtils::GetState().HeavyCombatState, Precedence::Override);
  else if (others < AudioUtils::GetMinimumEnemiesForLightCombatState())
    TryEndCombat();
  else
    SetState(AudioUtils::GetState().LightCombatState, Precedence::Override);
}

void MissionAudioStateManager::HandleAllMandatoryObjectivesCompleted() {
  // From now on, entering an objective zone no longer starts its music.
  _isObjectiveComplete = true;
  SetState(AudioUtils::GetState().ObjectiveCompletedState);
  forget(ReturnToExplorationAsync(this, _end.get_token()));
}

// Static, with a Ref instead of this, because the manager may be gone when the delay ends.
Task<> MissionAudioStateManager::ReturnToExplorationAsync(Ref<MissionAudioStateManager> manager,
                                                          std::stop_token stop) {
  // The product is cut to a whole number: 1.2345 becomes 1234.
  co_await delay(std::trunc(AudioUtils::GetObjectiveCompleteExitDelay() * 1000), stop);
  // Override replaces combat music too, but a victory or failure locked in during the delay stays.
  if (manager) manager->SetState(AudioUtils::GetState().ExplorationState, Precedence::Override);
}

}  // namespace Tessarin
