#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"
#include "engine/maths/Vec3.h"

namespace Tessarin {

class EffectTagTemplate;
struct CameraShakeTemplate;

// The source, the target and the result of an applied effect.
struct EffectResult {
  Ref<ActionModeCharacterData> SourceCharacterData, TargetCharacterData;
  EffectResultType Type = EffectResultType::Normal;
  bool IsAppliedEveryUpdate = false;  // True only for regeneration.
  float EffectAttack = 0;             // The strength of the hit before defence and all ratios.
  float ExcessDamageDealt = 0, DamageDealt = 0;
  float OverhealingDone = 0, HealingDone = 0;
};

// An effect on a character: damage, healing, a changed attribute or a tag. The same object is applied many
// times and to many characters, so read its Result as soon as an application is reported.
struct ActionModeEffectData {
  static constexpr float kInfiniteDuration = -1;
  static constexpr std::int32_t kInfiniteCycles = -1;

  Text EffectId;  // Effects with the same id stack, and are removed by it.
  EffectMode Mode = EffectMode::DirectDamage;
  EffectTargeting Targeting = EffectTargeting::Target;
  std::int32_t MaxStack = 0;  // Values below 1 count as 1.
  std::int32_t Cycles = 0;    // The number of applications.
  float CyclesDelay = 0;      // Seconds.
  float Duration = 0;         // Seconds.
  AttributeType AffectedAttribute = AttributeType::None;
  float Value = 0;
  Text StringValue;  // The tag to add, or the variable of the behaviour tree to increment.
  float AttackDamageCoefficient = 0;
  bool GoesThroughImmunity = false;
  bool IsReflectable = false;
  std::span<const Condition> Conditions;
  std::vector<EffectDataPtr> SubEffects;
  bool IsTagTemplateInitialized = false;
  const EffectTagTemplate* TagTemplate = nullptr;
  Ref<CameraShakeTemplate> CameraShakeToTrigger;
  EffectResult Result;

  // These three are set by the attack that applies the effect.
  float DamageRatioFromImpactDistance = 1;
  bool IsAffectingCriticalArea = false;
  Vec3 Direction;

  // An effect that is neither temporary nor permanent is applied once.
  bool IsTemporaryEffect() const {
    return Duration > epsilon || (Duration == kInfiniteDuration && IsCycling());
  }
  bool IsPermanentEffect() const { return Duration == kInfiniteDuration && (Cycles == 0 || Cycles == 1); }
  bool IsCycling() const { return Cycles == kInfiniteCycles || Cycles > 1; }

  bool IsTagEffect() const { return Mode == EffectMode::AddTag || Mode == EffectMode::Push; }
  const Text& GetTagId() const;  // Returns "Push" for a push, and is absent for an effect without a tag.

  bool IsDamagingEffect() const { return Result.DamageDealt > 0; }
  bool IsHealingEffect() const { return Result.HealingDone > 0; }
  bool IsModifyingMaxHealth() const {
    return AffectedAttribute == AttributeType::BaseMaxHealth ||
           AffectedAttribute == AttributeType::MaxHealthRatio;
  }
  bool IsModifyingHealth() const { return IsDamagingEffect() || IsHealingEffect() || IsModifyingMaxHealth(); }
};

}  // namespace Tessarin
