// Tasks that set a value in one of the character's behaviours, and succeed at once. The value remains after
// the task: a tree that needs the old value has to set it again.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/GrenadierBehaviour.h"
#include "Game/AI/Behaviours/LightReactionBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/EffectsController.h"
#include "Utilities/Scene/MathUtils.h"

namespace Tessarin {

// The tasks here keep their settings in a separate struct, inherited privately and named as the
// last argument of reflect::Class at the end of the file. A new setting belongs in that struct.
struct SetCanTriggerDamagedAnimationFields {
  SharedBool CanTriggerDamaged;
};

// Looks the behaviour up again at each start, so no pointer is held between runs.
class SetCanTriggerDamagedAnimation : public ActionTask, SetCanTriggerDamagedAnimationFields {
  void onStart() override {
    if (auto* animation = object().find<AnimationBehaviour>())
      animation->CanTriggerDamaged = CanTriggerDamaged.get();
  }
};

struct SetEffectTagImmunityFields {
  SharedBool IsImmune = true;
  List<Text> _tags;
};

// Handles the tags one by one, so an empty list changes nothing. Taking the immunity back needs a
// run with the same tags and IsImmune false.
class SetEffectTagImmunity : public CharacterAction, SetEffectTagImmunityFields {
  void onStart() override {
    for (const Text& tag : _tags)
      IsImmune.get() ? GetEffects().AddTemporaryEffectTagImmunity(tag)
                     : GetEffects().RemoveTemporaryEffectTagImmunity(tag);
  }
};

struct SetGrenadierBehaviourFields {
  SharedBool UseExactTarget;
  SharedFloat TargetingRadius = 3.f;
};

// Writes both values at each start. A task meant to change only UseExactTarget also sets the
// radius, to 3 if TargetingRadius is left alone.
class SetGrenadierBehaviour : public ActionTask, SetGrenadierBehaviourFields {
  void onStart() override {
    auto* grenadier = object().find<GrenadierBehaviour>();
    if (!grenadier) return;
    grenadier->UseExactTarget = UseExactTarget.get();
    grenadier->TargetingRadius = TargetingRadius.get();
  }
};

struct SetIsImmuneToEffectsFields {
  SharedBool IsImmuneToEffects = false;  // Immunities are counted, so each true needs its own false.
  SharedBool ClearTemporaryEffects = false;
};

// The counter moves by one at each start, even when the task is used just to clear effects. From
// 0, two runs with true give 2, and one run with false then leaves 1.
class SetIsImmuneToEffects : public CharacterAction, SetIsImmuneToEffectsFields {
  void onStart() override {
    if (ClearTemporaryEffects.get()) GetEffects().ClearTemporaryEffects();
    GetData().SetIsImmuneToEffectsCounter(GetData().GetIsImmuneToEffectsCounter() +
                                          (IsImmuneToEffects.get() ? 1 : -1));
  }
};

struct SetLightReactionFields {
  bool _isEnabled = false;
};

class SetLightReaction : public CharacterAction, SetLightReactionFields {
  void onStart() override {
    if (const auto& lightReaction = GetCharacter().GetLightReactionBehaviour())
      lightReaction->setEnabled(_isEnabled);
  }
};

struct SetOrientationData {
  bool IsActive = true;
  float MaxRotationSpeedMultiplier = 1;
  bool IsGivingControlToTargetingBehaviour = true;  // The character turns to each new target.
  // The type is qualified because the member has the same name: unqualified, LookAtMode would
  // change its meaning within the struct.
  Tessarin::LookAtMode LookAtMode = Tessarin::LookAtMode::MovementInputs;
  // The mode says which of these three counts.
  Ref<Transform> LookAtTransform;
  Vec2 LookAtDirection, LookAtPosition;
};

struct SetOrientationFields {
  SharedFloat _lookAtOffsetInDegrees = 0.f;
  std::optional<SetOrientationData> _data;  // Without it, only the offset is set.
};

// Needs a character that has an orientation behaviour. With _data, it overwrites all settings in
// it: data meant only to lower the speed multiplier also sets the mode, to MovementInputs by
// default.
class SetOrientation : public CharacterAction, SetOrientationFields {
  void onStart() override {
    OrientationBehaviour& orientation = *GetCharacter().GetOrientationBehaviour();
    // Runs even without _data, so a task left at its defaults puts an earlier offset of 30 back to
    // 0.
    orientation.SetLookAtOffsetInDegrees(_lookAtOffsetInDegrees.get());
    if (!_data) return;
    orientation.SetIsActive(_data->IsActive);
    orientation.SetMaxRotationSpeedMultiplier(_data->MaxRotationSpeedMultiplier);
    orientation.SetLookAtMode(_data->LookAtMode);
    // All three aims are written whatever the mode, so none remains from an earlier task.
    orientation.SetLookAtTransform(_data->LookAtTransform);
    orientation.SetLookAtDirection(_data->LookAtDirection);
    orientation.SetLookAtPosition(MathUtils::X0Y(_data->LookAtPosition));
    // True by default, so a task that should hold a fixed aim has to set it to false.
    GetTargeting().IsControllingOrientation = _data->IsGivingControlToTargetingBehaviour;
  }
};

struct SetPermanentProjectilesEnabledFields {
  SharedBool AreActive;
};

// Activates or deactivates the character's auras.
class SetPermanentProjectilesEnabled : public CharacterAction, SetPermanentProjectilesEnabledFields {
  void onStart() override { GetAbilityBehaviour().SetPermanentProjectilesEnabled(AreActive.get()); }
};

// Both flags are sent together. Changing over to the substitute area takes true and false, and
// going back takes false and true; the defaults ask for neither area.
struct SetSubstituteDamageAreaEnabledFields {
  SharedBool IsSubstituteAreaEnabled = false;
  SharedBool IsDefaultAreaEnabled = false;
};

class SetSubstituteDamageAreaEnabled : public CharacterAction, SetSubstituteDamageAreaEnabledFields {
  void onStart() override {
    GetCharacter().GetOwnTarget()->SetSubstitueDamageAreaEnabled(IsSubstituteAreaEnabled.get(),
                                                                 IsDefaultAreaEnabled.get());
  }
};

struct SetIsCriticalAreaActiveFields {
  bool _isCriticalAreaActive = false;
};

// Exposes or covers the character's critical area. Fails if it has none.
class SetIsCriticalAreaActive : public CharacterAction, SetIsCriticalAreaActiveFields {
  // The work is done here because onStart can't return a status, and this task must be able to
  // fail. Either result ends it, so the area is set once per run.
  TreeStatus onUpdate() override {
    CriticalArea* area = GetCharacter().GetOwnTarget()->GetCriticalArea().get();
    if (area) area->SetIsActive(_isCriticalAreaActive);
    return successIf(area != nullptr);
  }
};

}  // namespace Tessarin

// Nothing else in this file names the task classes, so each needs its own explicit instantiation
// to have reflect::Class generated for it.
template struct reflect::Class<Tessarin::SetCanTriggerDamagedAnimation, engine::ActionTask,
                               Tessarin::SetCanTriggerDamagedAnimationFields>;
template struct reflect::Class<Tessarin::SetEffectTagImmunity, engine::ActionTask,
                               Tessarin::SetEffectTagImmunityFields>;
template struct reflect::Class<Tessarin::SetGrenadierBehaviour, engine::ActionTask,
                               Tessarin::SetGrenadierBehaviourFields>;
template struct reflect::Class<Tessarin::SetIsImmuneToEffects, engine::ActionTask,
                               Tessarin::SetIsImmuneToEffectsFields>;
template struct reflect::Class<Tessarin::SetLightReaction, engine::ActionTask,
                               Tessarin::SetLightReactionFields>;
template struct reflect::Class<Tessarin::SetOrientation, engine::ActionTask, Tessarin::SetOrientationFields>;
template struct reflect::Class<Tessarin::SetPermanentProjectilesEnabled, engine::ActionTask,
                               Tessarin::SetPermanentProjectilesEnabledFields>;
template struct reflect::Class<Tessarin::SetSubstituteDamageAreaEnabled, engine::ActionTask,
                               Tessarin::SetSubstituteDamageAreaEnabledFields>;
template struct reflect::Class<Tessarin::SetIsCriticalAreaActive, engine::ActionTask,
                               Tessarin::SetIsCriticalAreaActiveFields>;
