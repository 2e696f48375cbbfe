/*
 * Checks the whole life of effects on one character: whether they are accepted, how they stack and
 * repeat, and what is undone when they end. The tests build effects with small factories, hand
 * them to the controller and let time run with Pass, because without a scene nothing else updates
 * the controller. Results are read from the character's data, from the effect's own Result, or
 * from the applications and removals that the fixture's listeners record. Effects with a negative
 * duration and no cycles are permanent; those with cycles count as temporary whatever their
 * duration.
 */
#include "Game/Combat/EffectsController.h"

#include "Game/Combat/CombatRulesTest.h"

namespace Tessarin {
namespace {

class EffectsControllerTest : public CombatRulesTest {
 protected:
  EffectsControllerTest() {
    effects.OnEffectApplied.add(&effects, [this](const EffectDataPtr&, bool isNew) {
      // This check runs in every test of the fixture, for first applications and for later cycles
      // alike.
      EXPECT_FALSE(isNew);
      ++applications;
    });
    effects.OnEffectRemoved.add(&effects, [this](const EffectDataPtr& effect, bool wasPushedOut) {
      removals.emplace_back(effect, wasPushedOut);
    });
  }

  static EffectDataPtr Strength(float amount, float duration, int maxStack = 1) {
    return Share({.EffectId = "Strength",
                  .Mode = EffectMode::ModifyAttribute,
                  .MaxStack = maxStack,
                  .Duration = duration,
                  .AffectedAttribute = AttributeType::Attack,
                  .Value = amount});
  }
  static EffectDataPtr Tagging(const char* tag, float duration, int maxStack = 1) {
    return Share({.EffectId = tag,
                  .Mode = EffectMode::AddTag,
                  .MaxStack = maxStack,
                  .Duration = duration,
                  .StringValue = tag});
  }
  // Without a Mode an effect deals its Value as damage, here 10 per cycle. The first cycle comes
  // at once when the effect is applied, and a count of -1 sets no limit.
  static EffectDataPtr Burning(int cycles, float delay, float duration) {
    return Share(
        {.EffectId = "Burning", .Cycles = cycles, .CyclesDelay = delay, .Duration = duration, .Value = 10});
  }
  void Pass(float seconds) {
    // Rounds up to whole steps of a quarter second. The clock has to advance before the
    // controller, which then sees the new time. An effect therefore ends up to one step late: one
    // of 0.4 seconds is gone at 0.5.
    for (int steps = static_cast<int>(std::ceil(seconds * 4)); steps > 0; --steps) {
      frames(1, 0.25);
      effects.Update(0.25f);
    }
  }

  // Owns what the two references below point to, so it has to be declared before them and live as
  // long as they do.
  const Fighter mob = Load({"Mob"});
  ActionModeCharacterData& data = *mob.Data;
  EffectsController& effects = *mob.EffectsController;
  int applications = 0;
  std::vector<std::pair<EffectDataPtr, bool>> removals;
};

TEST_F(EffectsControllerTest, DamageAndHealingAreSettledAgainstTheHealth) {
  data.SetCurrentHealth(95);
  data.HealRatio = 1.5f;
  const EffectDataPtr heal = Share({.Mode = EffectMode::Healing, .Value = 10});
  // The heal is worth 10 * 1.5 = 15, of which only 5 fit below the maximum of 100.
  effects.ApplyEffect(heal);
  EXPECT_EQ(heal->Result.HealingDone, 5);
  EXPECT_EQ(heal->Result.OverhealingDone, 10);

  const EffectDataPtr blow = Share({.Value = 130});
  effects.ApplyEffect(blow);
  EXPECT_EQ(blow->Result.DamageDealt, 100);
  EXPECT_EQ(blow->Result.ExcessDamageDealt, 30);

  // Gives 20 percent of the maximum health. The HealRatio of 1.5 is still set but doesn't count
  // here, or the result would be 30.
  effects.ApplyEffect(Share({.Mode = EffectMode::HealingPercentage, .Value = 20}));
  EXPECT_FLOAT_EQ(data.GetCurrentHealth(), 20);
}

TEST_F(EffectsControllerTest, AnAttributeIsTakenBackWhenItsEffectEnds) {
  effects.ApplyEffect(Strength(2.5f, 1, 2));
  effects.ApplyEffect(Strength(3.5f, -1));
  // At exactly 1 second the first effect still holds, and 2.5 + 3.5 = 6. It ends in the next step,
  // and the 3.5 that remains reads as 4. That one is permanent, so only ClearEffects takes it
  // back.
  Pass(1);
  EXPECT_EQ(data.Attack, 6);
  Pass(0.25f);
  EXPECT_EQ(data.Attack, 4);
  effects.ClearTemporaryEffects();
  EXPECT_EQ(data.Attack, 4);
  effects.ClearEffects();
  EXPECT_EQ(data.Attack, 0);
}

TEST_F(EffectsControllerTest, AtTheLimitTheOldestTemporaryAndTheNewestPermanentCopyGo) {
  int limitsReached = 0;
  effects.OnEffectMaxStacksReached.add(&effects, [&](const EffectDataPtr&) { ++limitsReached; });
  for (const float duration : {9, -1}) {
    // The amounts 1, 10 and 100 make the sum show which copies are left: 110 lacks the first and
    // 101 lacks the second. Time passes after each copy, so that their ages differ.
    const std::vector copies{Strength(1, duration, 2), Strength(10, duration, 2), Strength(100, duration, 2)};
    // Drops the removals that the end of the previous round has recorded.
    removals.clear();
    for (const EffectDataPtr& copy : copies) {
      effects.ApplyEffect(copy);
      Pass(0.25f);
    }
    EXPECT_EQ(removals, (decltype(removals){{copies[duration > 0 ? 0 : 1], true}}));
    EXPECT_EQ(data.Attack, duration > 0 ? 110 : 101);
    effects.RemoveAllEffectsWithId("Strength");
  }
  // Two for each duration: the second copy fills the limit of 2, and the third meets it full.
  EXPECT_EQ(limitsReached, 4);
}

TEST_F(EffectsControllerTest, ABlankStackLimitIsOne) {
  // Temporary and permanent copies are limited separately, so one of each remains and the Attack
  // is 2, not 1.
  for (const float duration : {9, 9, -1, -1}) effects.ApplyEffect(Strength(1, duration, 0));
  EXPECT_EQ(data.Attack, 2);
}

TEST_F(EffectsControllerTest, CyclesEndWithTheirCountOrTheDuration) {
  // The first and third cases end by their count. In the second, only two of five cycles fit into
  // the duration of 1. The third and fourth have delays shorter than a frame and get one cycle per
  // frame: 1 at once and 5 in the frames up to 1.25 seconds make 6, while the duration of 1 cuts
  // the last case off after 1 + 4 = 5.
  const struct {
    int cycles;
    float delay, duration;
    int applications;
  } cases[] = {{3, 0.5f, 9, 3}, {5, 0.5f, 1, 2}, {6, 0.01f, -1, 6}, {-1, 0, 1, 5}};
  for (const auto& each : cases) {
    applications = 0;
    data.SetCurrentHealth(100);
    effects.ApplyEffect(Burning(each.cycles, each.delay, each.duration));
    Pass(1.25f);
    EXPECT_EQ(applications, each.applications) << each.cycles;
    EXPECT_EQ(data.GetCurrentHealth(), 100 - 10 * each.applications);
    EXPECT_TRUE(effects.GetTemporaryEffects().empty());
  }
}

TEST_F(EffectsControllerTest, ACycleThatFailsWaitsForTheNextFrame) {
  stunTag.IsCrowdControl = true;
  const EffectDataPtr stun = Tagging("Stun", -1);
  stun->Cycles = 2;
  effects.ApplyEffect(stun);
  // The immunity refuses the second cycle in two frames. A refused cycle isn't used up, so it
  // succeeds in the first frame after the immunity ends.
  data.SetIsImmuneToCrowdControlsCounter(1);
  Pass(0.5f);
  EXPECT_EQ(applications, 1);
  data.SetIsImmuneToCrowdControlsCounter(0);
  Pass(0.25f);
  EXPECT_EQ(applications, 2);
}

TEST_F(EffectsControllerTest, ACycleKeepsItsStrengthWhenItsSourceIsGone) {
  const EffectDataPtr poison = Burning(2, 0.1f, -1);
  poison->Mode = EffectMode::AttackDamage;
  poison->AttackDamageCoefficient = 1;
  {
    const Fighter hero = Load({"Hero"});
    hero.Data->Attack = 5;
    poison->Result.SourceCharacterData = hero.Data.get();
    effects.ApplyEffect(poison);
  }
  // Each cycle deals 10 + 5 = 15. Without the remembered Attack of the hero, whose data went out
  // of scope, the second would deal only 10 and leave 75.
  Pass(0.25f);
  EXPECT_EQ(data.GetCurrentHealth(), 70);
}

TEST_F(EffectsControllerTest, AListenerMayClearTheEffectsInTheMiddleOfACycle) {
  effects.ApplyEffect(Burning(-1, 0.01f, -1));
  effects.ApplyEffect(Strength(5, 0.1f));
  // Added after both effects, so it first runs within an update, when the second burn calls it. By
  // then Strength has expired too; reverting it twice would leave an Attack of -5. No third burn
  // follows, since the clearing has removed that effect as well.
  effects.OnEffectApplied.add(&effects, [&](const EffectDataPtr&, bool) { effects.ClearTemporaryEffects(); });
  Pass(0.5f);
  EXPECT_EQ(data.Attack, 0) << "the effect that had just expired is reverted only once";
  EXPECT_EQ(data.GetCurrentHealth(), 80);
}

TEST_F(EffectsControllerTest, RegenerationHealsAgainAfterItHasDrained) {
  // The rate is per second, and a negative one drains: 100 - 20 = 80, then 80 + 4 = 84.
  data.HealthRegenFromValue = -20;
  Pass(1);
  EXPECT_EQ(data.GetCurrentHealth(), 80);
  data.HealthRegenFromValue = 4;
  Pass(1);
  EXPECT_EQ(data.GetCurrentHealth(), 84);
}

TEST_F(EffectsControllerTest, NothingHealsInTheFrameInWhichACycleKills) {
  const EffectDataPtr mending = Burning(-1, 0.2f, 9), poison = Burning(2, 0.2f, 9);
  mending->EffectId = "Mending";
  mending->Mode = EffectMode::Healing;
  poison->Value = 60;
  data.HealthRegenFromValue = 4;
  effects.ApplyEffect(mending);
  effects.ApplyEffect(poison);
  // The first dose of poison left 40. The second one kills whether the mending's 10 comes before
  // it or not, as 60 is more than 50. Neither the mending nor the regeneration of 4 * 0.25 = 1 may
  // lift the health above 0 afterwards.
  Pass(0.25f);
  EXPECT_EQ(data.GetCurrentHealth(), 0);
}

TEST_F(EffectsControllerTest, AnEffectForItsSourceGoesBackThere) {
  Fighter hero = Load({"Hero"});
  const auto applyRecoil = [&] {
    effects.ApplyEffect(
        Share({.Targeting = EffectTargeting::Source,
               .Value = 10,
               .Result = {.SourceCharacterData = hero.Data.get(), .TargetCharacterData = &data}}));
  };
  applyRecoil();
  EXPECT_EQ(hero.Data->GetCurrentHealth(), 90);
  EXPECT_EQ(data.GetCurrentHealth(), 100);

  // Only the controller goes; the hero's data stays. With nobody to take the effect at the source,
  // the character to whom it was applied receives it.
  hero.EffectsController = nullptr;
  applyRecoil();
  EXPECT_EQ(data.GetCurrentHealth(), 90);
}

TEST_F(EffectsControllerTest, ConditionsAndImmunitiesRefuseEffects) {
  // Four refusals follow, each for its own reason: a condition that full health doesn't meet, a
  // blow that can't be reflected, an immunity to one tag, and one to all effects. The general
  // immunity has to come last, since it would hide the other reasons.
  const Condition wounded[] = {{.target = "targetHpRatio", .operator_ = "below", .value = "0.5"}};
  effects.ApplyEffect(Share({.Value = 10, .Conditions = wounded}));
  const ActionModeEffectData blow{.IsReflectable = false};
  effects.ApplyEffect(Share({.Mode = EffectMode::ReflectDamage, .Value = 1}), 0, 1, &blow);
  effects.AddTemporaryEffectTagImmunity("Push");
  effects.ApplyEffect(Share({.Mode = EffectMode::Push, .Duration = 1}));
  data.SetIsImmuneToEffectsCounter(1);
  effects.ApplyEffect(Share({.Value = 10}));
  EXPECT_EQ(applications, 0);

  effects.ApplyEffect(Share({.Value = 10, .GoesThroughImmunity = true}));
  EXPECT_EQ(data.GetCurrentHealth(), 90);
}

TEST_F(EffectsControllerTest, ATagLastsAsLongAsOneOfItsEffects) {
  std::vector<int> stacks;
  effects.OnEffectTagStacksChanged.add(&effects, [&](const Text& tag) {
    // The count is read inside the listener, so it has to be up to date before the event is
    // raised, both when a stack is added and when it expires.
    stacks.push_back(effects.GetNumberOfStacksOfAddTagTemporaryEffects(tag));
  });
  effects.ApplyEffect(Tagging("Wet", 0.4f, 3));
  effects.ApplyEffect(Tagging("Wet", 0.9f, 3));
  Pass(0.5f);
  EXPECT_TRUE(data.Tags.Contains("Wet"));
  Pass(0.5f);
  EXPECT_FALSE(data.Tags.Contains("Wet"));
  EXPECT_EQ(stacks, (std::vector{1, 2, 1, 0}));
}

TEST_F(EffectsControllerTest, AStrongerTagEndsAWeakerOneAndKeepsItsCompanyAway) {
  stunTag.LowerPriorityTags = {&slowTag};
  slowTag.HigherPriorityTags = {&stunTag};
  // The damage stands before the tag, so the controller has to find out that the tag will be
  // refused before it applies the first part.
  const EffectDataPtr frost =
      Share({.Mode = EffectMode::ApplyEffect, .SubEffects = {Share({.Value = 10}), Tagging("Slow", 9)}});

  effects.ApplyEffect(frost);
  EXPECT_TRUE(data.Tags.Contains("Slow"));
  effects.ApplyEffect(Tagging("Stun", 9));
  EXPECT_FALSE(data.Tags.Contains("Slow"));
  effects.ApplyEffect(frost);
  EXPECT_FALSE(data.Tags.Contains("Slow"));
  EXPECT_EQ(data.GetCurrentHealth(), 90) << "the damage that comes with a refused tag is refused too";
}

TEST_F(EffectsControllerTest, RepeatedStunsGetShorterUntilTheWindowCloses) {
  // The number of the stun is put into the formula: the first lasts 4 * 1 seconds, the second 4 *
  // 0.5 and the third 4 * 0, which means that it never takes hold. The measured times are one step
  // longer because a stun ends in the step after its duration.
  content.Formulas["Weaker"] = Line(-0.5f, 1.5f);
  stunTag.Initialize({.hasDiminishingReturns = true,
                      .diminishingReturnsFormulaId = "Weaker",
                      .diminishingReturnsDuration = 10},
                     content);
  const auto measureStun = [&] {
    effects.ApplyEffect(Tagging("Stun", 4));
    float seconds = 0;
    for (; data.Tags.Contains("Stun"); seconds += 0.25f) Pass(0.25f);
    return seconds;
  };
  EXPECT_EQ(measureStun(), 4.25f);
  EXPECT_EQ(measureStun(), 2.25f);
  EXPECT_EQ(measureStun(), 0);
  // 4.25 + 2.25 + 4 = 10.5 seconds have passed since the first stun. The window of 10 is over, so
  // the later stuns haven't prolonged it.
  Pass(4);
  EXPECT_EQ(measureStun(), 4.25f);
}

TEST_F(EffectsControllerTest, ATauntFromAnEnemyFixatesItsReceiver) {
  slowTag.IsModifyingBehaviour = true;
  auto &receiver = SceneObject::create("Receiver").add<Dummy>(),
       &emitter = SceneObject::create("Emitter").add<Dummy>();
  // Each of the first two calls lacks one requirement: here both are mobs, and in the next the
  // emitter is an enemy but the tag doesn't modify behaviour. Only the third call meets both.
  effects.ApplyEffectTag(receiver, &emitter, Tagging("Slow", 1));
  emitter.faction = Faction::Player;
  effects.ApplyEffectTag(receiver, &emitter, Tagging("Stun", 1));
  EXPECT_FALSE(receiver.fixation);
  effects.ApplyEffectTag(receiver, &emitter, Tagging("Slow", 1));
  EXPECT_EQ(receiver.fixation, &emitter);
}

}  // namespace
}  // namespace Tessarin
