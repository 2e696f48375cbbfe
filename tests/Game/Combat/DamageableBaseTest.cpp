/*
 * Checks when a damageable object is a valid target, how its weak spot takes over that role, and
 * how often its death is reported. The fixture puts a Dummy and its Target on one object and a
 * CriticalArea on a child, adds them to the active scene and only then initializes the target with
 * the dummy. The tests act through the dummy's health and the weak spot's activity and mostly read
 * the outcome from the target.
 */
#include "Game/Combat/DamageableBase.h"

#include "Game/Combat/ActionModeCharacterGameStatistics.h"
#include "Game/Combat/CombatRulesTest.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/FactionUtils.h"
#include "Utilities/Scene/Layers.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {
namespace {

// A dummy with a weak spot.
class DamageableBaseTest : public LoopTest {
 protected:
  DamageableBaseTest() {
    auto tree = std::make_unique<SceneObject>("Dummy");
    dummy = &tree->add<Dummy>();
    target = &tree->add<Target>();
    weakSpot = &tree->addChild("Weak spot").add<CriticalArea>();
    tree->validate();
    Scenes::active().add(std::move(tree));
    target->Initialize(1, *dummy);
    dummy->OnKilled.add(&listener, [this](DamageableBase&) { ++kills; });
  }

  Ref<Dummy> dummy;
  Ref<Target> target;
  Ref<CriticalArea> weakSpot;
  int kills = 0;
  Tracked listener;
};

TEST_F(DamageableBaseTest, IsKilledOnceForEachDeath) {
  // The first 0 kills, the second finds the dummy dead already, the 1 revives it and the last 0
  // kills it again.
  for (const float health : {50, 0, 0, 1, 0}) dummy->SetHealth(health);
  EXPECT_EQ(kills, 2);
  // The dummy has to be alive again for its destruction to count as a third death.
  dummy->SetHealth(1);
  dummy->object().destroy();
  frames();
  EXPECT_EQ(kills, 3);
}

TEST_F(DamageableBaseTest, AWeakSpotTakesThePlaceOfItsTarget) {
  EXPECT_FALSE(weakSpot->object().active());
  weakSpot->SetIsActive(true);
  // Only one of the two is valid at a time, and switching the weak spot off hands the role back to
  // the target.
  EXPECT_TRUE(target->IsCriticalAreaValid());
  EXPECT_FALSE(target->IsValid());
  weakSpot->SetIsActive(false);
  EXPECT_TRUE(target->IsValid());
}

TEST_F(DamageableBaseTest, TheDeadStayInvalidWhateverHappensToTheirWeakSpot) {
  weakSpot->SetIsActive(true);
  dummy->SetHealth(0);
  EXPECT_FALSE(weakSpot->object().active());
  // Each pass checks before it switches: first the state right after the death, then the one with
  // the weak spot switched on again. The line after the loop covers switching it off, which would
  // make a living target valid.
  for (const bool isActive : {true, false}) {
    EXPECT_FALSE(target->IsValid() || weakSpot->IsValid());
    weakSpot->SetIsActive(isActive);
  }
  EXPECT_FALSE(target->IsValid());
}

TEST_F(DamageableBaseTest, OneWhoLeavesInsteadOfDyingStaysValid) {
  dummy->staysValid = true;
  dummy->SetHealth(0);
  EXPECT_TRUE(target->IsValid());
}

TEST_F(DamageableBaseTest, ActivationRestoresTheVisibility) {
  dummy->SetModelVisibility({.RenderMode = RenderMode::Invisible});
  // The health is still 100 here, so being invisible is enough to not count as alive.
  EXPECT_FALSE(dummy->IsAlive());
  dummy->SetIsActive(true);
  EXPECT_TRUE(dummy->IsAlive());
  EXPECT_EQ(dummy->GetModelVisibility().RenderMode, RenderMode::SeeThroughWithStripes);
}

TEST_F(DamageableBaseTest, ItsEnemiesFollowItsFaction) {
  EXPECT_EQ(FactionUtils::GetLayerMask(dummy->GetEnemyFactions()), ShiftedLayerIds::PlayerCharacters);
  dummy->faction = Faction::Player;
  EXPECT_EQ(FactionUtils::GetLayerMask(dummy->GetEnemyFactions()), ShiftedLayerIds::Mob);
  EXPECT_EQ(FactionUtils::GetLayerMask(dummy->GetAlliedFactions()), ShiftedLayerIds::PlayerCharacters);
}

TEST_F(DamageableBaseTest, StatisticsCountUntilTheyAreDisposed) {
  Event<> onHit;
  ActionModeCharacterGameStatistics statistics(*dummy, onHit);
  onHit();
  dummy->SetHealth(25);
  // Disposing ends both subscriptions: the second hit isn't counted, and the percentage, which is
  // a fraction, stays at 25 / 100.
  statistics.Dispose();
  onHit();
  dummy->SetHealth(10);
  EXPECT_EQ(statistics.GetIntegerStatistic(CharacterIntegerGameStatistic::HitsReceived), 1);
  EXPECT_EQ(statistics.GetFloatStatistic(CharacterFloatGameStatistic::HealthPercentage), 0.25f);
}

}  // namespace
}  // namespace Tessarin
