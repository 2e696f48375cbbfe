#pragma once
#include "Data/Combat/FXData.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "Utilities/Scene/Layers.h"
#include "engine/rendering/Renderer.h"

// Data from templates for the states and transitions of an InteractiveObject.
namespace Tessarin {

class Encounter;

// Flags for the conditions under which a prompt can be used.
enum class InteractableConditions : std::int32_t {
  None = 0,
  ShouldMobsBeOutsideDetectionZone = 1,
  ShouldPlayerCharactersBeUntargeted = 2,
  ShouldEncountersBeCompleted = 4,
  ShouldNoFightBeLeft = 8,  // In the whole room. The input for interactions heeds this one, too.
  Everything = -1
};

// Flags for the hits that are counted. The values are those of ProjectileWeight.
enum class ProjectileWeightCondition : std::int32_t { None = 0, Light = 1, Medium = 2, Heavy = 4, Any = -1 };

struct MaterialToApplyOnRenderer {
  Ref<engine::Renderer> Renderer;
  Ref<engine::Material> Material;

  void Apply() const {
    if (Renderer && Material) Renderer->setSharedMaterial(Material);
  }
};

// The effects of a transition, in the order in which they are applied. Empty entries of the lists are
// skipped.
struct StateTransitionSettings {
  float SecondsToWaitBeforeTransitioning = 0;
  bool IsGivingRewards = false;
  bool IsDroppingRewards = false;    // Drops the rewards of the object's reward spawner.
  bool IsCollectingRewards = false;  // The object flies to the hero.
  bool IsTrackedByArrow = false;     // Whether an arrow points at the object.
  Text AnimatorTriggerParameter;
  FXData FxToTrigger;
  List<Ref<SceneObject>> ObjectsToActivate, ObjectsToDeactivate;
  List<Ref<TriggerableObject>> ObjectsToTrigger;
  List<Text> AbilitiesToUse;
  List<MaterialToApplyOnRenderer> MaterialsToApplyOnRenderers;
  int NextStateIndex = 0;  // With an invalid index the object has no state.
  bool IsDestroyingObject = false;

  // Only for a transition that the player triggers with a prompt.
  Ref<Tessarin::InteractPromptTemplate> InteractPromptTemplate;
  InteractableConditions InteractPromptConditions = InteractableConditions::None;
  Ref<TriggerZone> EnemiesDetectionZone;  // If null, the transition's own zone.
  Ref<Tessarin::Encounter> Encounter;     // For the condition ShouldEncountersBeCompleted.
  // Also checks the encounter of the set piece that contains the object.
  bool AddEncounterOfParentSetPiece = true;

  void SetNextStateIndex(int nextStateIndex) { NextStateIndex = nextStateIndex; }
};

struct StateTransitionFields {
  StateTransitionSettings _settings;
  bool _isFXSpawnedOnTriggerer = false;
};

struct HitCountTransitionFields : StateTransitionFields {
  bool _isMonitoringHitsSinceStateEntry = true;  // If false, all hits since the object's creation count.
  ProjectileWeightCondition _projectileWeightCondition = ProjectileWeightCondition::None;
  int _numberOfHitsToReach = 1;
  using Fields =
      reflect::Derived<StateTransitionFields, &HitCountTransitionFields::_isMonitoringHitsSinceStateEntry,
                       &HitCountTransitionFields::_projectileWeightCondition,
                       &HitCountTransitionFields::_numberOfHitsToReach>;
};

struct TimerTransitionFields : StateTransitionFields {
  float _timerInSeconds = 0;  // Counted from the start of the state.
  using Fields = reflect::Derived<StateTransitionFields, &TimerTransitionFields::_timerInSeconds>;
};

struct ZoneTransitionFields : StateTransitionFields {
  Ref<TriggerZone> _triggerZone;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
  using Fields = reflect::Derived<StateTransitionFields, &ZoneTransitionFields::_triggerZone,
                                  &ZoneTransitionFields::_triggerers>;
};

// Indices of transitions follow the order of these lists.
struct InteractiveObjectStateFields {
  Text _name;  // Objectives and waypoints react to the name "Interacted".
  List<HitCountTransitionFields> _hitCountReachedTransitions;
  List<TimerTransitionFields> _timerExpiredTransitions;
  List<ZoneTransitionFields> _triggerZoneEnteredTransitions, _triggerZoneExitedTransitions,
      _interactedTransitions;
  List<StateTransitionFields> _forcedTransitions;
  int _transitionIndexIfTriggerIsForced = 0;  // The transition that InteractiveObject::Trigger() triggers.
};

}  // namespace Tessarin
