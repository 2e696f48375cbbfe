/*
 * Adds an effect's value to one attribute of a character and takes it away again with the opposite
 * sign. Apply() and Revert() first split off the conditional attributes, which are kept as bonuses
 * together with their effect; the others go through Change(). A Revert() has to follow an Apply()
 * of the same effect with an unchanged value, because nothing here records what was added.
 */
#include "Game/Combat/AttributeEffects.h"

#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeEffectData.h"

namespace Tessarin::AttributeEffects {
namespace {

// Rounds the amount rather than the sum, so that +2.5 and -2.5 become +2 and -2 and cancel out.
// The sum is a double, because an integer sum could overflow before toInt() gets it.
void AddWhole(std::int32_t& attribute, float amount) {
  attribute = toInt(static_cast<double>(attribute) + roundToInt(amount));
}

void Change(ActionModeCharacterData& character, AttributeType attribute, float amount) {
  using enum AttributeType;
  switch (attribute) {
    case Speed: character.BaseSpeed += amount; break;
    case SpeedRatio: character.SpeedRatio += amount; break;
    case EvadeOdds: character.EvadeOdds += amount; break;
    case EvadeRatio: character.EvadeRatio += amount; break;
    case BaseMaxHealth: AddWhole(character.BaseMaxHealth, amount); break;
    case MaxHealthRatio: character.MaxHealthRatio += amount; break;
    case HealRatio: character.HealRatio += amount; break;
    case HealthRegenFromMaxHPRatio: character.HealthRegenFromMaxHPRatio += amount; break;
    case HealthRegenFromValue: character.HealthRegenFromValue += amount; break;
    case DetectRange: character.DetectRange += amount; break;
    case FollowRange: character.FollowRange += amount; break;
    case TrackerRange: character.TrackerRange += amount; break;
    case Attack: AddWhole(character.Attack, amount); break;
    case AttackRate: character.AttackRate += amount; break;
    case Accuracy: character.Accuracy += amount; break;
    case DamageRatio: character.DamageRatio += amount; break;
    case DamageRatioPerHealthPercentageLost: character.DamageRatioPerHealthPercentageLost += amount; break;
    case CriticalOdds: character.CriticalOdds += amount; break;
    case CriticalRatio: character.CriticalRatio += amount; break;
    case Defense: AddWhole(character.Defense, amount); break;
    case DefenseRatio: character.DefenseRatio += amount; break;
    case Endurance: character.SetEndurance(character.GetEndurance() + amount); break;
    case MaxEndurance: character.SetMaxEndurance(character.GetMaxEndurance() + amount); break;
    case IsInvincible:
      // A counter instead of a flag, so that effects can overlap: two of value 1 make 2, and
      // reverting one of them leaves 1.
      character.SetIsInvincibleCounter(character.GetIsInvincibleCounter() + roundToInt(amount));
      break;
    case MinAttackRange:
      // Changes the ability objects themselves, so everything that shares them sees the new range.
      // The list has to hold the same abilities at Apply() and at Revert().
      for (const AbilityDataPtr& ability : character.Abilities) ability->MinimumAttackRange += amount;
      break;
    case MaxAttackRange:
      for (const AbilityDataPtr& ability : character.Abilities) ability->MaximumAttackRange += amount;
      break;
    default: break;  // IsStunned is among these: stuns come from the tag "Stun".
  }
}

}  // namespace

void Apply(const EffectDataPtr& effect, ActionModeCharacterData& character) {
  if (IsContainedInConditionalAttributeName(effect->AffectedAttribute))
    character.AddConditionalAttribute(effect);
  else
    Change(character, effect->AffectedAttribute, effect->Value);
}

void Revert(const EffectDataPtr& effect, ActionModeCharacterData& character) {
  if (IsContainedInConditionalAttributeName(effect->AffectedAttribute))
    character.RemoveConditionalAttribute(effect);
  else
    Change(character, effect->AffectedAttribute, -effect->Value);
}

}  // namespace Tessarin::AttributeEffects
