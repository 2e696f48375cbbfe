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

// Chooses the music of a mission by its events: how many enemies have noticed the hero, whether a boss or an
// objective is near, and how it ends. A state is replaced only by one with a lower priority number, except in
// some situations.
class MissionAudioStateManager final : public Tracked {
 public:
  void Initialize(TessarinStateMachine& stateMachine, std::shared_ptr<const MissionHelper> missionHelper);
  void Destroy();  // The music keeps playing.

 private:
  enum class Precedence { ByPriority, Override };

  void SetState(const PriorityAudioState& state, Precedence precedence = Precedence::ByPriority);
  void SetFinalState(const PriorityAudioState& state);
  void TryEndCombat();
  // Of the enemies that have noticed the hero: bosses and enemies of an objective, or all others.
  int CountEngagedEnemies(bool areBosses) const;

  void HandleStateEntered(TessarinStateBase& state);
  void HandleStateExited(TessarinStateBase& state);
  void HandleTargeterAdded(TargetingBehaviour& targeter);
  void HandleEngagedEnemyKnockedOut(CharacterBase& enemy, const ActionModeCharacterData*);
  void HandleObjectiveZoneEntered();
  void HandleObjectiveZoneExited();
  void HandleAllMandatoryObjectivesCompleted();
  static Task<> ReturnToExplorationAsync(Ref<MissionAudioStateManager> manager, std::stop_token stop);

  Ref<TessarinStateMachine> _tessarinStateMachine;  // Null unless this is initialised.
  std::shared_ptr<const MissionHelper> _missionHelper;
  Ref<Target> _heroTarget;  // Null unless the player is fighting.
  std::stop_source _end;

  PriorityAudioState _currentState;
  bool _isStateLocked = false;
  std::vector<Ref<CharacterBase>> _engagedEnemies;  // Those who have noticed the hero and are not defeated.
  bool _isObjectiveComplete = false;
};

}  // namespace Tessarin
