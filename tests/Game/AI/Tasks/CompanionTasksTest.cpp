/*
 * Sets a companion and a hero in a walled scene and checks which enemy each targeting task picks,
 * how attackers are counted and where a follower stands. Most tests place mobs, run a JSON task
 * through Choose or Ask, and compare the tree's variables with the companion's own target. What a
 * companion remembers of earlier targets outlives a single tree, so the loops over several
 * strategies reset it with ForgetTarget first. Tests about time let the tree run on with Simulate.
 */
#include "Game/AI/Behaviours/CompanionFormationBehaviour.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class CompanionTasksTest : public TreeTaskTest {
 protected:
  // The name of the enemy that the strategy takes when the companion has none, or "-".
  std::string Choose(const std::string& strategy, const std::string& fields = {}) {
    // Only the current target is dropped. The memory of enemies already visited stays, which is
    // what lets repeated calls give an order such as BABA.
    companion.GetTargetingBehaviour()->ClearTarget();
    const TreeStatus status = Ask(companion, "{\"" + strategy + R"(": {"Target": "=Target")" +
                                                 (fields.empty() ? "" : ", " + fields) + "}}");
    const Ref<SceneObject>& chosen = Variable<Ref<SceneObject>>("Target");
    EXPECT_EQ(status, successIf(bool(chosen)));
    EXPECT_EQ(chosen, GetTargetOf(companion) ? &GetTargetOf(companion)->object() : nullptr);
    return chosen ? chosen->name() : "-";
  }
  AICharacter& AddEnemy(const char* name, Vec3 position) {
    AICharacter& mob = AddMob(position);
    mob.object().setName(name);
    return mob;
  }

  // The wall cuts off everything to the right of it.
  SceneObject& wall = AddWall({8, 0, 0}, {1, 2, 40});
  Hero& hero = AddHero({});
  Companion& companion = Summon({-6, 0, -2});
};

TEST_F(CompanionTasksTest, EachStrategyHasItsOwnFavouriteAmongThoseItCanReachOnTheScreen) {
  AddEnemy("Cut off", {10, 0, 0});
  AddEnemy("Off screen", {0, 0, -12});
  EXPECT_EQ(Choose("DPSCompanionTargeting"), "-");
  AddEnemy("Near", {1, 0, 1});
  // Far is 6.5 from the hero but only about 2.06 from the companion, whereas Near is about 1.41
  // and 7.62. That is why the case with Self as its origin turns from Near to Far.
  AddEnemy("Far", {-6.5f, 0, 0});
  AddEnemy("Pair", {4, 0, 4});
  AddEnemy("Dangerous", {4, 0, 3}).GetCharacterData()->Threat = 3;

  const std::array<const char*, 3> cases[] = {
      {"AoECrowdControlCompanionTargeting", "", "Near"},
      {"AoECrowdControlCompanionTargeting", R"("_maxDistanceFromOrigin": 1)", "-"},
      {"BruiserCompanionTargeting", "", "Dangerous"},
      {"DamageOverTimeTargeting", R"("_minDistanceToCluster": 0.5)", "Near"},
      {"DamageOverTimeTargeting", R"("_minDistanceToCluster": 0.5, "_onlyUseCloseClustering": true)", "Far"},
      {"DPSCompanionTargeting", "", "Dangerous"},
      {"FocusedDPSTargeting", "", "Far"},
      {"GlassCanonCompanionTargeting", "", "Near"},
      {"GlassCanonCompanionTargeting", R"("_originType": "Self")", "Far"},
      {"FindTargetWhileEnraged", "", "Far"}};
  for (const auto& [strategy, fields, favourite] : cases) {
    // Without this, an enemy picked in one case could be skipped in the next. The facing is set
    // again so that each case starts alike.
    Ask(companion, R"({"ForgetTarget": {"ResetIgnoredTargets": true}})");
    companion.transform().lookAlong(Vec3::forward);
    EXPECT_EQ(Choose(strategy, fields), favourite) << strategy << fields;
  }
}

TEST_F(CompanionTasksTest, SomeStrategiesVisitEverybodyBeforeTheyBeginAgain) {
  AddEnemy("A", {0, 0, 2});
  AddEnemy("B", {0, 0, 5});
  // B is the farther one. The first strategy begins with it and alternates, while the other two
  // visit B once, start over with A and then stay there.
  const std::pair<const char*, const char*> cases[] = {{"FocusedDPSTargeting", "BABA"},
                                                       {"GlassCanonCompanionTargeting", "ABAA"},
                                                       {"BruiserCompanionTargeting", "ABAA"}};
  for (const auto& [strategy, order] : cases) {
    Ask(companion, R"({"ForgetTarget": {"ResetIgnoredTargets": true}})");
    std::string chosen;
    for (int i = 0; i < 4; ++i) chosen += Choose(strategy);
    EXPECT_EQ(chosen, order) << strategy;
  }
}

TEST_F(CompanionTasksTest, FocusMovesOnAfterItsAttacksUnlessTheTargetIsLocked) {
  AICharacter &near = AddMob({0, 0, 2}), &far = AddMob({0, 0, 5});
  Ask(companion,
      R"({"Sequence": [{"FocusedDPSTargeting": {"Target": "=Target", "AttacksCounter": "=Count"}}, "Idle"], "abort": "Self"})");
  // A count of 2 is enough to move on, but the lock holds the companion on far. After the unlock
  // the same 2 leads to near, and the count starts again at 0.
  Variable<int>("Count") = 2;
  companion.GetTargetingBehaviour()->Lock();
  Simulate(0.1f);
  EXPECT_EQ(GetTargetOf(companion), &far);
  companion.GetTargetingBehaviour()->Unlock();
  Simulate(0.1f);
  EXPECT_EQ(GetTargetOf(companion), &near);
  EXPECT_EQ(Variable<int>("Count"), 0);
}

TEST_F(CompanionTasksTest, TheHerosGuardChangesItsMindOnlyAfterAWhile) {
  AICharacter &first = AddMob({0, 0, 3}), &second = AddMob({0, 0, 5});
  Ask(companion,
      R"({"Repeater": [{"AoECrowdControlCompanionTargeting": {"Target": "=Target", "_minTimeToSetNextTarget": 0.5}}]})");
  // This makes second the nearer one at once, yet the change must wait for 0.5 s: it is still held
  // back after 0.4 s and done after 0.6 s.
  second.GetMovementBehaviour()->Warp({1, 0, 0});
  Simulate(0.4f);
  EXPECT_EQ(GetTargetOf(companion), &first);
  Simulate(0.2f);
  EXPECT_EQ(GetTargetOf(companion), &second);
}

TEST_F(CompanionTasksTest, CompanionsKnowWhoElseAttacks) {
  AICharacter &taken = AddEnemy("Taken", {0, 0, 2}), &herosOwn = AddEnemy("Hero's", {0, 0, 5});
  Companion &tagged = Summon({2, 0, 0}), &plain = Summon({3, 0, 0});
  tagged.GetCharacterData()->Tags.Add("Large");
  for (Companion* each : {&companion, &plain, &tagged}) Aim(*each, taken);
  Aim(hero, herosOwn);
  hero.GetTargetingBehaviour()->Lock();

  const std::string byLarge =
      R"({"IsTargetAlreadyAttacked": {"AttackersCount": "=Count", "_attackersTags": ["Large"]}})";
  EXPECT_EQ(Ask(companion, byLarge), Success);
  // Three companions aim at Taken, so 2 leaves out the asker. The tag does not filter the count,
  // since plain is in it; it decides the status, which needs a Large one among the others.
  EXPECT_EQ(Variable<int>("Count"), 2);
  EXPECT_EQ(Ask(tagged, byLarge), Failure);
  EXPECT_EQ(Ask(companion, R"({"IsTargetAlreadyAttacked": {"_attackerType": "Hero"}})"), Failure);
  Ask(companion, R"({"IsTargetAlreadyAttacked": {"AttackersCount": "=Count", "_attackerType": "Any"}})");
  EXPECT_EQ(Variable<int>("Count"), 3);

  EXPECT_EQ(Choose("FindTargetWithoutAttacker"), "Hero's");
  EXPECT_EQ(Choose("FindTargetWithoutAttacker", R"("_attackerType": "Hero")"), "Taken");
  EXPECT_EQ(Choose("FindTargetWithoutAttacker", R"("_attackerType": "Any")"), "-");
}

TEST_F(CompanionTasksTest, AFollowerChoosesANewPlaceOnlyWhenTheHeroHasMoved) {
  hero.GetMovementBehaviour()->Warp({-3, 0, -3});
  // No area lies within this band, so it would choose again and again if it forgot where the hero stood.
  Start(companion,
        R"({"Race": [{"FollowHeroInFormation": {"_formationType": "Defense", "_maxDistanceFromHero": 1}},
    {"Wait": {"seconds": "=Number"}}]})");
  // The wait keeps the race open until the variable drops to 0 below.
  Variable<float>("Number") = 100;
  Simulate(1.5f);
  const Vec3 place = At(companion);
  EXPECT_LE(distanceBetween(place, At(hero) + Vec3{-1.8f, 0, -1.8f}), 1);
  Simulate(1.5f);
  EXPECT_EQ(At(companion), place);

  hero.GetMovementBehaviour()->Warp({0, 0, 0});
  EXPECT_TRUE(SimulateUntil([&] { return distanceBetween(At(companion), {-1.8f, 0, -1.8f}) <= 1; }));

  const auto countHeldAreas = [&] {
    return std::ranges::count_if(hero.object().findAllBelow<CompanionFormationArea>(),
                                 &CompanionFormationArea::IsOccupied);
  };
  // Ending the task does not give up the place in the formation; only the despawn does.
  Variable<float>("Number") = 0;
  ASSERT_EQ(Finish(), Success);
  EXPECT_EQ(countHeldAreas(), 1);
  companion.Despawn();
  EXPECT_EQ(countHeldAreas(), 0);
}

}  // namespace
}  // namespace Tessarin
