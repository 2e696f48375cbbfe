/*
 * Checks the damage that is computed for a single hit between two loaded characters. A test
 * changes their attributes or adds conditional ones, then Hit enters the source and the target
 * into the effect and returns the computed result. Both have an Attack of 100 and a plain hit has
 * a coefficient of 1, so the expected damage of a plain hit reads as the percentage that the
 * multipliers leave.
 */
#include "Game/Combat/DamageModule.h"

#include "Game/Combat/CombatRulesTest.h"

namespace Tessarin {
namespace {

class DamageModuleTest : public CombatRulesTest {
 protected:
  DamageModuleTest() { hero->Attack = mob->Attack = 100; }

  DamageModule::DamageResult Hit(ActionModeEffectData effect,
                                 const ActionModeEffectData* answered = nullptr) const {
    effect.Result.SourceCharacterData = attacker.get();
    // The target is whichever of the two isn't attacking, so setting `attacker` is enough to turn
    // the fight around.
    effect.Result.TargetCharacterData = (attacker == hero ? mob : hero).get();
    return DamageModule::ComputeDamageReceived(effect, content, &mission, answered);
  }
  float PlainHit() const {
    return Hit({.Mode = EffectMode::AttackDamage, .AttackDamageCoefficient = 1}).DamageDealt;
  }

  const CharacterDataPtr hero = Load({.CharacterId = "Hero", .Power = 200}).Data;
  const CharacterDataPtr mob = Load({.CharacterId = "Mob", .Power = 100}).Data;
  // Has to be declared after `hero`, from which it is initialized.
  CharacterDataPtr attacker = hero;
};

TEST_F(DamageModuleTest, DefenseCountsForAllAndPowerOnlyForThePlayersSide) {
  EXPECT_EQ(PlainHit(), 100) << "formulas that the content lacks count as 1";

  content.Formulas["Defense_Damage_Ratio_Formula"] = Line(-0.01f, 1);
  content.Formulas["Power_Difference_Damage_Ratio_Formula"] = Line(1, 0);
  // Defense counts as 25 * 2 = 50, which gives a factor of 1 - 0.01 * 50 = 0.5. The hero's power
  // of 200 against 100 gives a factor of 2, so his hit is back at 100. The mob gets no factor for
  // power, and its hit stays at 50.
  hero->Defense = mob->Defense = 25;
  hero->DefenseRatio = mob->DefenseRatio = 2;
  EXPECT_EQ(PlainHit(), 100);
  attacker = mob;
  EXPECT_EQ(PlainHit(), 50);
}

TEST_F(DamageModuleTest, RoundsHalvesToEvenAndDealsAtLeastOne) {
  // 2.5 and 3.5 both lie halfway and go to the even neighbour. What ends up below 1 is raised to
  // 1, even a negative amount.
  for (const auto& [raw, dealt] : std::map<float, float>{{-3, 1}, {0.4f, 1}, {2.5f, 2}, {3.5f, 4}})
    EXPECT_EQ(Hit({.Mode = EffectMode::AttackDamage, .Value = raw}).DamageDealt, dealt) << raw;
  // An effect that is applied in every update is exempt from the minimum; otherwise 0.4 per frame
  // would become 1 per frame.
  EXPECT_EQ(Hit({.Mode = EffectMode::AttackDamage, .Value = 0.4f, .Result = {.IsAppliedEveryUpdate = true}})
                .DamageDealt,
            0);

  hero->BaseMaxHealth = 0;
  EXPECT_EQ(PlainHit(), 1) << "an undefined ratio gives the minimum";
}

TEST_F(DamageModuleTest, EvadingComesBeforeACriticalHit) {
  hero->CriticalDamageRatio = 3;
  const auto hitWeakSpot = [&](EffectMode mode) {
    return Hit({.Mode = mode, .Value = 10, .IsAffectingCriticalArea = true});
  };
  EXPECT_EQ(hitWeakSpot(EffectMode::AttackDamage).DamageDealt, 30);
  EXPECT_EQ(hitWeakSpot(EffectMode::CollisionDamage).DamageDealt, 10);

  // Odds of 0.5 * 2 = 1 make evading certain, so the result doesn't depend on the random numbers.
  mob->EvadeOdds = 0.5f;
  mob->EvadeRatio = 2;
  EXPECT_EQ(hitWeakSpot(EffectMode::AttackDamage).EffectResultType, EffectResultType::Evade);
  EXPECT_EQ(hitWeakSpot(EffectMode::AttackDamage).DamageDealt, 0);
  EXPECT_EQ(hitWeakSpot(EffectMode::HealthRatioDamage).DamageDealt, 100)
      << "it can't be evaded, and takes at most all";

  // Reflected damage is a share of the attack of the answered blow, 0.5 * 80, and ignores the
  // hero's own Attack of 100. The certain evasion doesn't stop it either.
  const ActionModeEffectData blow{.Result = {.EffectAttack = 80}};
  EXPECT_EQ(Hit({.Mode = EffectMode::ReflectDamage, .Value = 0.5f}, &blow).DamageDealt, 40);
}

TEST_F(DamageModuleTest, WoundsAndConditionalAttributesChangeTheDamage) {
  hero->DamageRatioPerHealthPercentageLost = 0.01f;
  // 50 percent of the health is lost, and 50 * 0.01 adds half of the damage.
  hero->SetCurrentHealth(50);
  EXPECT_EQ(PlainHit(), 150);

  const Condition stunned[] = {{.target = "targetTag", .operator_ = "has", .value = "Stun"}};
  hero->AddConditionalAttribute(Share({.Mode = EffectMode::ModifyAttribute,
                                       .AffectedAttribute = AttributeType::ConditionalAttackerDamageRatio,
                                       .Value = 1,
                                       .Conditions = stunned}));
  EXPECT_EQ(PlainHit(), 150);
  // Conditions are evaluated for each hit, so a tag that arrives after the attribute counts. The
  // two ratios multiply: 100 * 1.5 * (1 + 1) = 300.
  mob->Tags.Add("Stun");
  EXPECT_EQ(PlainHit(), 300);

  mob->AddConditionalAttribute(Share({.Mode = EffectMode::ModifyAttribute,
                                      .AffectedAttribute = AttributeType::ConditionalDefenderDamageRatio,
                                      .Value = -1.5f}));
  // 1 - 1.5 is negative and stops at 0. The test asks for the ratio itself because a whole hit
  // would be raised to 1 and hide this.
  EXPECT_EQ(DamageModule::GetDamageRatioFromDefender(hero.get(), mob.get(), content, nullptr), 0);
}

}  // namespace
}  // namespace Tessarin
