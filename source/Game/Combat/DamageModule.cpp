/*
 * Calculates what a hit deals, without changing any health. ComputeDamageReceived() takes the
 * attack value from GetEffectAttack(), rolls for evade and critical, multiplies the ratios of both
 * sides and rounds; the caller applies the result. The ratio functions accept a missing side and
 * then fall back to a neutral 1 or leave out the conditional bonuses.
 */
#include "Game/Combat/DamageModule.h"

#include "Data/Rules/Formulas.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeConditionUtils.h"
#include "Game/Combat/ActionModeEffectData.h"
#include "GameData/GameContent.h"
#include "engine/maths/Random.h"

namespace Tessarin::DamageModule {
namespace {

constexpr std::string_view kDefenseDamageRatioFormulaId = "Defense_Damage_Ratio_Formula";
constexpr std::string_view kPowerDifferenceDamageRatioFormulaId = "Power_Difference_Damage_Ratio_Formula";

// The two sides of a hit, for evaluating conditional attributes.
struct Clash {
  const ActionModeCharacterData& Attacker;
  const ActionModeCharacterData& Defender;
  const GameContent& Content;
  const MissionFacts* Mission;

  // Bonuses add up before they count: 0.2 and 0.3 give the factor 1.5. A sum below -1 gives 0, so
  // that the factor cannot turn negative.
  float GetFactor(const ActionModeCharacterData& owner, ConditionalAttribute::Name name) const {
    const float bonus = GetConditionAttributeValue(&Attacker, &Defender,
                                                   owner.TryGetConditionalAttributes(name), Content, Mission);
    return std::max(bonus + 1, 0.f);
  }
};

float EvaluateFactor(std::string_view formulaId, float value, const GameContent& gameContent) {
  const Formula* formula = gameContent.Formulas.find(formulaId);
  return formula ? Evaluate(*formula, value) : 1;
}

// The difference in power only changes what the player's characters deal, not what they take.
float GetPowerFactor(const Clash& clash) {
  const CharacterType type = clash.Attacker.CharacterType;
  if (type != CharacterType::Hero && type != CharacterType::Companion) return 1;
  const float powerRatio =
      static_cast<float>(clash.Attacker.CharacterPower) / static_cast<float>(clash.Defender.CharacterPower);
  return EvaluateFactor(kPowerDifferenceDamageRatioFormulaId, powerRatio, clash.Content);
}

// The odds are a share of 1: 0.25 succeeds in about a quarter of the draws.
bool Chance(float odds) { return Random::global().floatIn(0, 1) <= odds; }

}  // namespace

// With an attack of 50, a defender's ratio of 0.8, an attacker's ratio of 1.5 and a critical ratio
// of 2, a hit without loss by distance deals 50 × 0.8 × 1.5 × 2 = 120. HealthRatioDamage skips the
// rolls and the ratios.
DamageResult ComputeDamageReceived(const ActionModeEffectData& effect, const GameContent& gameContent,
                                   const MissionFacts* mission,
                                   const ActionModeEffectData* contextualEffect) {
  const ActionModeCharacterData* attacker = effect.Result.SourceCharacterData.get();
  const ActionModeCharacterData* defender = effect.Result.TargetCharacterData.get();
  const float attack = GetEffectAttack(effect, contextualEffect);

  EffectResultType type = EffectResultType::Normal;
  float ratio = 1;
  if (effect.Mode != EffectMode::HealthRatioDamage) {
    // A reflected blow is not rolled, so it can be neither evaded nor critical, but the other
    // ratios still apply to it.
    if (effect.Mode != EffectMode::ReflectDamage)
      type = GetEffectResultType(attacker, defender, effect.Mode == EffectMode::AttackDamage,
                                 effect.IsAffectingCriticalArea);
    ratio = effect.DamageRatioFromImpactDistance;
    ratio *= GetDamageRatioFromDefender(attacker, defender, gameContent, mission);
    ratio *= GetDamageRatioFromAttacker(attacker, defender, gameContent, mission);
    ratio *= GetDamageRatioFromEffectResultType(type, attacker, defender);
  }

  // A hit that is repeated in each frame may round to 0: with the minimum 1, a damage of 0.1 per
  // frame would count ten times as much.
  const float minimum = type == EffectResultType::Evade || effect.Result.IsAppliedEveryUpdate ? 0 : 1;
  const float damage = attack * ratio;
  // Asked this way round, an undefined ratio gives the minimum too.
  return {type, attack, std::nearbyint(damage > minimum ? damage : minimum)};
}

float GetEffectAttack(const ActionModeEffectData& effect, const ActionModeEffectData* contextualEffect) {
  // This mode needs a target. The share is limited to 0 to 1: 0.25 of 400 health gives 100, and
  // 1.5 gives 400.
  if (effect.Mode == EffectMode::HealthRatioDamage)
    return clamp01(effect.Value) * effect.Result.TargetCharacterData->GetMaxHealth();

  float attack = effect.Value;
  if (effect.Mode == EffectMode::ReflectDamage) {
    if (!contextualEffect) throw ArgumentError("the effect " + effect.EffectId + " has no blow to reflect");
    // Uses the attack before all ratios, so the defence of the character that reflects does not
    // lessen it: 0.3 of a blow with the attack 200 gives 60.
    attack *= contextualEffect->Result.EffectAttack;
  }
  const ActionModeCharacterData* source = effect.Result.SourceCharacterData.get();
  return source ? attack + effect.AttackDamageCoefficient * static_cast<float>(source->Attack) : attack;
}

EffectResultType GetEffectResultType(const ActionModeCharacterData* attacker,
                                     const ActionModeCharacterData* defender, bool canCrit,
                                     bool isAffectingCriticalArea) {
  if (!defender) return EffectResultType::Normal;
  // Rolled first and also without an attacker, so an evaded hit is not critical even in a critical
  // area.
  if (Chance(defender->EvadeOdds * defender->EvadeRatio)) return EffectResultType::Evade;
  if (!attacker || !canCrit) return EffectResultType::Normal;
  const bool isCritical = Chance(attacker->CriticalOdds * attacker->CriticalRatio) || isAffectingCriticalArea;
  return isCritical ? EffectResultType::Critical : EffectResultType::Normal;
}

float GetDamageRatioFromDefender(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission) {
  if (!attacker || !defender) return 1;
  using enum ConditionalAttribute::Name;
  const Clash clash{*attacker, *defender, gameContent, mission};

  // A bonus of -0.5 for the attacker halves the defence that the formula gets: 200 becomes 100.
  float defenseRatio = defender->DefenseRatio;
  defenseRatio *= clash.GetFactor(*attacker, AttackerDefenseRatio);
  defenseRatio *= clash.GetFactor(*defender, DefenderDefenseRatio);
  const float defense = defenseRatio * static_cast<float>(defender->Defense);

  const float ratio =
      EvaluateFactor(kDefenseDamageRatioFormulaId, defense, gameContent) * GetPowerFactor(clash);
  return ratio * clash.GetFactor(*defender, DefenderDamageRatio);
}

float GetDamageRatioFromAttacker(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission) {
  if (!attacker) return 1;
  const float maxHealth = attacker->GetMaxHealth();
  // With 0.01 per percent, 300 of 400 health means 25 percent lost and a bonus of 0.01 × 100 × 100
  // / 400 = 0.25. The maximum health must not be 0.
  const float woundedBonus = attacker->DamageRatioPerHealthPercentageLost * 100 *
                             (maxHealth - attacker->GetCurrentHealth()) / maxHealth;
  const float ratio = attacker->DamageRatio * (woundedBonus + 1);
  if (!defender) return ratio;
  const Clash clash{*attacker, *defender, gameContent, mission};
  return ratio * clash.GetFactor(*attacker, ConditionalAttribute::Name::AttackerDamageRatio);
}

float GetDamageRatioFromEffectResultType(EffectResultType type, const ActionModeCharacterData* attacker,
                                         const ActionModeCharacterData* defender) {
  if (type == EffectResultType::Evade && defender) return defender->EvadeDamageRatio;
  if (type == EffectResultType::Critical && attacker) return attacker->CriticalDamageRatio;
  return 1;
}

// Attacker and defender keep their places whoever owns the attributes, since the conditions are
// given both sides. No attributes give 0 and thus the factor 1.
float GetConditionAttributeValue(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender,
                                 std::span<const ConditionalAttribute> attributes,
                                 const GameContent& gameContent, const MissionFacts* mission) {
  float sum = 0;
  for (const ConditionalAttribute& attribute : attributes)
    if (ActionModeConditionUtils::AreValid(attribute.Conditions, attacker, defender, gameContent, mission))
      sum += attribute.Value;
  return sum;
}

}  // namespace Tessarin::DamageModule
