#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"

namespace Tessarin {

// A bonus that only applies to hits that meet its conditions, for example more damage against stunned
// enemies.
struct ConditionalAttribute {
  // The values are those of the conditional members of AttributeType.
  enum class Name {
    AttackerDamageRatio = 200,
    AttackerDefenseRatio,
    DefenderDamageRatio,
    DefenderDefenseRatio
  };
  static constexpr bool IsContainedInName(int value) {
    return static_cast<int>(Name::AttackerDamageRatio) <= value &&
           value <= static_cast<int>(Name::DefenderDefenseRatio);
  }

  Name AttributeName = Name::AttackerDamageRatio;
  std::span<const Condition> Conditions;
  float Value = 0;
  EffectDataPtr Effect;  // The effect that has added the bonus.
};

constexpr bool IsContainedInConditionalAttributeName(AttributeType attribute) {
  return ConditionalAttribute::IsContainedInName(static_cast<int>(attribute));
}

}  // namespace Tessarin
