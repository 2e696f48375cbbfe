#pragma once
#include "Data/Combat/FXData.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "Utilities/Scene/Layers.h"
#include "engine/rendering/Renderer.h"

// What designers author of an InteractiveObject's states and transitions.
namespace Tessarin {

class Encounter;

// A set of these says when a prompt may be used.
enum class InteractableConditions : std::int32_t {
  None = 0,
  ShouldMobsBeOutsideDetectionZone = 1,
  ShouldPlayerCharactersBeUntargeted = 2,
  ShouldEncountersBeCompleted = 4,
  Everything = -1
};

// A set of these says which hits count. The bits are those of ProjectileWeight.
enum class ProjectileWeightCondition : std::int32_t { None = 0, Light = 1, Medium = 2, Heavy = 4, Any = -1 };

struct MaterialToApplyOnRenderer {
  Ref<engine::Renderer> Renderer;
  Ref<engine::Material> Material;

  void Apply() const {
    if (Renderer && Material) Renderer->setSharedMaterial(Material);
  }
};

// What a transition does when it fires, in the order in which it is done. Empty entries of the lists are skipped.
struct StateTransitionSettings {
  float SecondsToWaitBeforeTransitioning = 0;
  bool IsGivingRewards = false;
  bool IsDroppingRewards = false;    // Drops the rewards of the object's reward spawner.
  bool IsCollectingRewards = false;  // The object flies to the hero.
  bool IsTrackedByArrow = false;     // When false, the arrow is hidden.
  Text AnimatorTriggerParameter;
  FXData FxToTrigger;
  List<Ref<SceneObject>> ObjectsToActivate, ObjectsToDeactivate;
  List<Ref<TriggerableObject>> ObjectsToTrigger;
  List<Text> AbilitiesToUse;
  List<MaterialToApplyOnRenderer> MaterialsToApplyOnRenderers;
  int NextStateIndex = 0;  // An index outside the list leaves the object without a state.
  bool IsDestroyingObject = false;

  // Only for a transition that the player sets off through a prompt.
  Ref<Tessarin::InteractPromptTemplate> InteractPromptTemplate;
  InteractableConditions InteractPromptConditions = InteractableConditions::None;
  Ref<TriggerZone> EnemiesDetectionZone;     // Null: the transition's own zone.
  Ref<Tessarin::Encounter> Encounter;        // For ShouldEncountersBeCompleted.
  bool AddEncounterOfParentSetPiece = true;  // That of the set piece around the object counts too.

  void SetNextStateIndex(int nextStateIndex) { NextStateIndex = nextStateIndex; }
};

struct StateTransitionFields {
  StateTransitionSettings _settings;
  bool _isFXSpawnedOnTriggerer = false;
};

struct HitCountTransitionFields : StateTransitionFields {
  bool _isMonitoringHitsSinceStateEntry = true;  // When false, all hits of the object's life count.
  ProjectileWeightCondition _projectileWeightCondition = ProjectileWeightCondition::None;
  int _numberOfHitsToReach = 1;
  using Fields =
      reflect::Derived<StateTransitionFields, &HitCountTransitionFields::_isMonitoringHitsSinceStateEntry,
                       &HitCountTransitionFields::_projectileWeightCondition,
                       &HitCountTransitionFields::_numberOfHitsToReach>;
};

struct TimerTransitionFields : StateTransitionFields {
  float _timerInSeconds = 0;  // From the entry of the state.
  using Fields = reflect::Derived<StateTransitionFields, &TimerTransitionFields::_timerInSeconds>;
};

struct ZoneTransitionFields : StateTransitionFields {
  Ref<TriggerZone> _triggerZone;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
  using Fields = reflect::Derived<StateTransitionFields, &ZoneTransitionFields::_triggerZone,
                                  &ZoneTransitionFields::_triggerers>;
};

// The transitions are counted in the order of these lists.
struct InteractiveObjectStateFields {
  Text _name;  // Objectives and waypoints wait for "Interacted".
  List<HitCountTransitionFields> _hitCountReachedTransitions;
  List<TimerTransitionFields> _timerExpiredTransitions;
  List<ZoneTransitionFields> _triggerZoneEnteredTransitions, _triggerZoneExitedTransitions,
      _interactedTransitions;
  List<StateTransitionFields> _forcedTransitions;
  int _transitionIndexIfTriggerIsForced = 0;  // The one that InteractiveObject::Trigger() fires.
};

}  // namespace Tessarin
