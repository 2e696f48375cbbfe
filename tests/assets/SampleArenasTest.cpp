#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/BossFight/BossFightGateTrigger.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "engine/navigation/NavAgent.h"
#include "support/LoopTimer.h"
#include "support/Pictures.h"
#include "support/PlayedMissionTest.h"

namespace Tessarin {
namespace {

// The bosses of the content in their arenas. The hero walks by himself and can't be hurt.
class SampleArenasTest : public PlayedMissionTest, public testing::WithParamInterface<const char*> {
 protected:
  using enum BossFightEvent::Type;

  void BeginFight() {
    Begin(GetParam());
    fight = collections->BossFightControllers.GetBossFightController();
    fight->Timer = &SceneObject::create("Timer").add<LoopTimer>();
    fight->LayoutController = layout.get();
    fight->BossFightData = mission->GetBossFight();
    fight->SetupBossFightPointsDatas({{0, {0, 1, 1, 10, 1}}, {1, {1, 1, 1, 10, 1}}, {2, {2, 1, 1, 10, 1}}},
                                     100);
    fight->Initialize(*mission, GetHero());
    fight->OnBossFightEventAdded.add(&log, [this](const BossFightEvent& event) {
      if (event.EventType != HeroDamage && event.EventType != CompanionDamage) events.push_back(event);
    });
    GetHero().ModifyInvincibilityCounter(true);
  }
  bool Await(BossFightEvent::Type type, int atMostSeconds = 20) {
    const bool came = SimulateUntil(
        [&] { return std::ranges::count(events, type, &BossFightEvent::EventType) > 0; }, atMostSeconds);
    if (came) events.clear();
    return came;
  }
  // Once he is free to go, and through whichever gate is open.
  void WalkTo(Vec3 place) {
    EXPECT_TRUE(SimulateUntil(
        [&] {
          const NavAgent& agent = *GetHero().GetMovementBehaviour()->GetAgent();
          NavPath path;
          return agent.findPath(place, path) && path.complete();
        },
        15));
    // The boss's entrance stops him on his way.
    EXPECT_TRUE(SimulateUntil(
        [&] {
          MovementBehaviour& movement = *GetHero().GetMovementBehaviour();
          if (!movement.IsUsingNavMeshPath()) movement.MoveToDestination(place);
          return distanceBetween(GetHero().transform().position(), place) < 1;
        },
        20));
  }
  void WoundBossTo(float share) {
    ActionModeCharacterData& data = *fight->GetBoss()->GetCharacterData();
    data.SetCurrentHealth(share * fight->GetBoss()->GetMaxHealth());
  }
  std::string GetArea() const { return fight->ActiveArea ? fight->ActiveArea->object().name() : "none"; }

  Ref<BossFightController> fight;
  std::vector<BossFightEvent> events;
};

TEST_P(SampleArenasTest, TheBossIsFoughtInTheCourtAndOnTheHeightsInEachLoop) {
  BeginFight();
  bool isWon = false;
  objectives->OnAllMandatoryObjectivesCompleted.add(&log, [&] { isWon = true; });
  const int loops = mission->GetBossFight()->numLoops;
  for (int loop = 0; loop < loops; ++loop) {
    SCOPED_TRACE(loop);
    WalkTo({0, 0, 11});
    ASSERT_TRUE(Await(LoopStarted));
    EXPECT_EQ(GetArea(), "Court");
    for (const BossFightGateTrigger* gate : Scenes::findAll<BossFightGateTrigger>())
      EXPECT_TRUE(gate->IsLocked()) << gate->object().name() << " has closed behind the hero";
    EXPECT_TRUE(SimulateUntil([&] { return fight->GetBoss()->GetHealthRatio() == 1; }, 1))
        << "he has recovered";
    savePictureIfAsked(GetParam() + std::string("Court") + std::to_string(loop));
    WoundBossTo(0.5f);
    ASSERT_TRUE(Await(LoopPaused));
    ASSERT_TRUE(SimulateUntil([&] { return GetArea() == "Heights"; }, 20));
    WalkTo({-5, 0, 25});
    EXPECT_FALSE(Await(LoopResumed, 1)) << "the hero would be shut out";
    WalkTo({-5, 0, 29.5f});
    ASSERT_TRUE(Await(LoopResumed, 1)) << "he sees the boss and can hit him";
    savePictureIfAsked(GetParam() + std::string("Heights") + std::to_string(loop));
    WoundBossTo(0.05f);
    WalkTo({5, 0, 25});
    WalkTo({0, 0, 25});  // He turns aside behind the gate.
    ASSERT_TRUE(Await(LoopCompleted, 30)) << "also when the hero runs ahead of the boss";
    EXPECT_EQ(fight->IsHeroVictorious(), loop + 1 == loops);
    EXPECT_EQ(isWon, loop + 1 == loops);
  }
}

using GateFromTheHeightsTest = SampleArenasTest;

TEST_P(GateFromTheHeightsTest, ClosesBehindTheHeroWhereverHeGoesOn) {
  Begin(GetParam());
  const auto gates = Scenes::findAll<BossFightGateTrigger>();
  const Ref gate =
      *std::ranges::find(gates, "WayDown", [](const auto* each) { return each->object().name(); });
  for (const float x : {-5, 0, 5, 8}) {
    SCOPED_TRACE(x);
    gate->Unlock();
    GetHero().GetMovementBehaviour()->Warp({5, 0, 30});
    WalkTo({x, 0, 25});
    EXPECT_FALSE(gate->IsLocked());
    WalkTo({x, 0, 20});
    EXPECT_TRUE(gate->IsLocked());
  }
}

INSTANTIATE_TEST_SUITE_P(, GateFromTheHeightsTest, testing::Values("Mission_Marsh_05", "Mission_Storm_01"),
                         [](const auto& info) { return info.param; });

using BossBlowsTest = SampleArenasTest;

// He stands beside the boss, is healed all the time, and has the level that the mission expects.
TEST_P(BossBlowsTest, LeaveTheHeroTimeToFlee) {
  BeginFight();
  Hero& hero = GetHero();
  ActionModeCharacterData& data = *hero.GetCharacterData();
  WalkTo({0, 0, 11});
  ASSERT_TRUE(Await(LoopStarted));
  hero.ModifyInvincibilityCounter(false);
  data.SetIsInvincibleCounter(0);
  const float start = Loop::gameTime();
  std::optional<float> firstBlow;
  float hardest = 0;
  hero.GetEffectsController()->OnEffectApplied.add(&log, [&](const EffectDataPtr& effect, bool) {
    if (!effect->IsDamagingEffect()) return;
    if (!firstBlow) firstBlow = Loop::gameTime() - start;
    hardest = std::max(hardest, effect->Result.DamageDealt / hero.GetMaxHealth());
  });
  SimulateUntil(
      [&] {
        data.SetCurrentHealth(hero.GetMaxHealth());
        if (Loop::gameTime() > start + 30) WoundBossTo(0.5f);
        return Loop::gameTime() > start + 60;
      },
      61);
  ASSERT_TRUE(firstBlow);
  EXPECT_GT(*firstBlow, 2) << "seconds";
  EXPECT_LT(hardest, 0.34f) << "of his health";
}

INSTANTIATE_TEST_SUITE_P(, BossBlowsTest,
                         testing::Values("Mission_Harbour_05", "Mission_Harbour_Medium_05",
                                         "Mission_Harbour_Hard_05", "Mission_Marsh_05",
                                         "Mission_Marsh_Medium_05", "Mission_Marsh_Hard_05",
                                         "Mission_Storm_01"),
                         [](const auto& info) { return info.param; });

INSTANTIATE_TEST_SUITE_P(, SampleArenasTest,
                         testing::Values("Mission_Harbour_05", "Mission_Marsh_05", "Mission_Storm_01"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace Tessarin
