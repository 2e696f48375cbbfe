#pragma once
#include "engine/assets/Asset.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// The names of the game's sounds in the sound middleware, by kind.
struct EventAudio {
  Text MissionEnter, MissionExit, MenuEnter, MenuExit, HealthRegained, Thunder, PurchaseSuccess,
      PurchaseFailed;
};
struct SwitchGroupAudio {
  Text MissionName, CharacterSoundsModifier, ProjectileImpact, UISoundsModifier, IdCompanions;
};
struct StateGroupAudio {
  Text MissionMusicState, MissionBiomeState;
};
struct PriorityAudioState {
  Text StateName;
  std::int32_t StatePriority = 0;  // The state with the lowest number wins.
};
struct StateAudio {
  PriorityAudioState LightCombatState, HeavyCombatState, ExplorationState, EndMissionVictoryState,
      EndMissionFailureState, ObjectiveState, ObjectiveCompletedState;
  Text MissionBiomeState;  // {0} is the number of the room's biome, from 1 on.
};
struct ParametersAudio {
  Text WindIntensity, RainIntensity, ThunderIntensity, DayNightCycle;
};

struct AudioUtilsFields {
  EventAudio _event;
  SwitchGroupAudio _switchGroup;
  StateGroupAudio _stateGroup;
  StateAudio _state;
  ParametersAudio _parameters;
  std::int32_t _minimumEnemiesForLightCombat = 3;
  std::int32_t _minimumEnemiesForHeavyCombat = 6;
  float _objectiveCompleteExitDelay = 5;  // Seconds.
};

// The names of the game's sounds, chosen by designers, and the rules for the music of a fight. Read them with
// the static functions, which use the first asset that was initialised.
class AudioUtils : public Asset, AudioUtilsFields {
 public:
  void Initialize() const;
  static bool IsInstantiated() { return *_isInstantiated; }

  static const EventAudio& GetEvent() { return _current->_event; }
  static const SwitchGroupAudio& GetSwitchGroup() { return _current->_switchGroup; }
  static const StateGroupAudio& GetStateGroup() { return _current->_stateGroup; }
  static const StateAudio& GetState() { return _current->_state; }
  static const ParametersAudio& GetParameters() { return _current->_parameters; }
  static int GetMinimumEnemiesForLightCombatState() { return _current->_minimumEnemiesForLightCombat; }
  static int GetMinimumEnemiesForHeavyCombatState() { return _current->_minimumEnemiesForHeavyCombat; }
  static float GetObjectiveCompleteExitDelay() { return _current->_objectiveCompleteExitDelay; }

  static void SetEvent(EventAudio value) { _current->_event = std::move(value); }
  static void SetSwitchGroup(SwitchGroupAudio value) { _current->_switchGroup = std::move(value); }
  static void SetStateGroup(StateGroupAudio value) { _current->_stateGroup = std::move(value); }
  static void SetState(StateAudio value) { _current->_state = std::move(value); }
  static void SetParameters(ParametersAudio value) { _current->_parameters = std::move(value); }
  static void SetMinimumEnemiesForLightCombatState(int value) {
    _current->_minimumEnemiesForLightCombat = value;
  }
  static void SetMinimumEnemiesForHeavyCombatState(int value) {
    _current->_minimumEnemiesForHeavyCombat = value;
  }
  static void SetObjectiveCompleteExitDelay(float value) { _current->_objectiveCompleteExitDelay = value; }

 private:
  static inline Static<AudioUtilsFields> _current;
  static inline Static<bool> _isInstantiated;
};

}  // namespace Tessarin
