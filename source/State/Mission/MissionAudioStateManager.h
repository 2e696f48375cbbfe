#pragma once
#include <stop_token>

#include "Core/Sound/AudioUtils.h"

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
class MissionHelper;
class Target;
class TargetingBehaviour;
class TessarinStateBase;
class TessarinStateMachine;

// Chooses the music of one mission by what happens in it: how many enemies have noticed the hero, whether a boss or an
// objective is near, and how it ends. A state gives way only to one with a lower priority number, unless the occasion
// says otherwise.
class MissionAudioStateManager final : public Tracked {
 public:
  void Initialize(TessarinStateMachine& stateMachine, std::shared_ptr<const MissionHelper> missionHelper);
  void Destroy();  // The music stays as it is.

 private:
  enum class Precedence { ByPriority, Override };

  void SetState(const PriorityAudioState& state, Precedence precedence = Precedence::ByPriority);
  void SetFinalState(const PriorityAudioState& state);
  void TryEndCombat();

  void HandleStateEntered(TessarinStateBase& state);
  void HandleStateExited(TessarinStateBase& state);
  void HandleTargeterAdded(TargetingBehaviour& targeter);
  void HandleEngagedEnemyKnockedOut(CharacterBase& enemy, const ActionModeCharacterData*);
  void HandleObjectiveZoneEntered();
  void HandleObjectiveZoneExited();
  void HandleAllMandatoryObjectivesCompleted();
  static Task<> ReturnToExplorationAsync(Ref<MissionAudioStateManager> manager, std::stop_token stop);

  Ref<TessarinStateMachine> _tessarinStateMachine;  // Null unless it is initialised.
  std::shared_ptr<const MissionHelper> _missionHelper;
  Ref<Target> _heroTarget;  // Set while the player fights.
  std::stop_source _end;

  PriorityAudioState _currentState;
  bool _isStateLocked = false;
  // The enemies that have noticed the hero and are not knocked out yet: bosses and those of an objective, and all others.
  int _bossSemaphore = 0, _combatSemaphore = 0;
  bool _isObjectiveComplete = false;
};

}  // namespace Tessarin
