/*
 * Checks how a character's abilities go on cooldown, come back and are chosen. Abilities are built
 * from small definitions and given to the controller, and Update is called by hand with exact time
 * steps, so no world has to run. What is ready is read back as a list whose order matters, as it
 * shows where a returning ability is put.
 */
#include "Game/Combat/AbilitiesController.h"

#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/CombatRulesTest.h"

namespace Tessarin {
namespace {

class AbilitiesControllerTest : public CombatRulesTest {
 protected:
  AbilityDataPtr Add(const Ability& definition) const {
    AbilityDataPtr ability = MakeLoader()->LoadAbility(definition, nullptr);
    abilities->AddAbility(ability);
    return ability;
  }
  // By default this asks for all slots at any distance. The ready abilities come in the
  // controller's order, so comparisons check the order as well.
  std::vector<AbilityDataPtr> Ready(AbilityType mask = AbilityType::Everything,
                                    std::optional<float> distance = {}) const {
    std::vector<AbilityDataPtr> ready;
    abilities->TryFillWithReadyAbilities(mask, ready, distance, false);
    return ready;
  }

  // Holds just the controller of a loaded mob. The tests compare with exactly what they add, so
  // that mob must bring no abilities of its own.
  const std::shared_ptr<AbilitiesController> abilities = Load({"Mob"}).AbilitiesController;
};

TEST_F(AbilitiesControllerTest, AnAbilityComesBackLastWhenItsCooldownIsOver) {
  const AbilityDataPtr bite = Add({.id = "Bite", .cooldown = 2}), claw = Add({.id = "Claw"});
  int finished = 0;
  abilities->OnAbilityCooldownFinished.add(abilities.get(), [&](const AbilityDataPtr&) { ++finished; });

  abilities->SetAbilityOnCooldown(bite);
  abilities->SetAbilityOnCooldown(claw);
  for (int step = 0; step < 3; ++step) abilities->Update(0.5f);
  abilities->SetAbilityOnCooldown(bite);
  // Three steps of 0.5 leave 0.5 of the 2 seconds. Starting afresh would give 2.
  EXPECT_EQ(abilities->GetAbilityCooldown("Bite"), 0.5f) << "using it again doesn't restart the cooldown";
  EXPECT_EQ(abilities->GetActiveAbilityById("Bite"), nullptr);
  EXPECT_TRUE(abilities->IsAbilityReady("Claw"));

  abilities->Update(0.5f);
  // Bite was added first but has been away, so it now stands behind Claw.
  EXPECT_EQ(Ready(), (std::vector{claw, bite}));
  // Two abilities were put on cooldown, but one end is announced: Claw has no cooldown to finish.
  EXPECT_EQ(finished, 1);
}

TEST_F(AbilitiesControllerTest, TwoAbilitiesWithOneIdBothComeBack) {
  const AbilityDataPtr first = Add({.id = "Bite", .cooldown = 1}),
                       second = Add({.id = "Bite", .cooldown = 2});
  abilities->SetAbilityOnCooldown(first);
  abilities->SetAbilityOnCooldown(second);
  // Ends the cooldown of the first alone. Were cooldowns kept by id, the two would share one and
  // come back together or lose one another.
  abilities->Update(1);
  EXPECT_EQ(Ready(), std::vector{first});
  abilities->ResetAllAbilityCooldowns();
  EXPECT_EQ(Ready(), (std::vector{first, second}));
}

TEST_F(AbilitiesControllerTest, OffersActiveAbilitiesBySlotAndRange) {
  const AbilityDataPtr gun = Add({.type = "First", .minAttackRange = 2, .maxAttackRange = 8});
  const AbilityDataPtr knife = Add({.type = "Melee", .maxAttackRange = 2});
  Add({.type = "Passive"});

  EXPECT_EQ(Ready(AbilityType::AnyActive), std::vector{gun});
  // A distance of 2 is the gun's minimum and the knife's maximum, so both limits belong to the
  // range, as does the gun's 8 below. The passive ability isn't offered even when all slots are
  // asked for.
  EXPECT_EQ(Ready(AbilityType::Everything, 2), (std::vector{gun, knife}));
  EXPECT_EQ(Ready(AbilityType::Everything, 8), std::vector{gun});
  std::vector<AbilityDataPtr> withTrees;
  EXPECT_FALSE(abilities->TryFillWithReadyAbilities(AbilityType::Everything, withTrees, {}, true));
}

TEST_F(AbilitiesControllerTest, PicksByWeight) {
  const std::vector choices{Add({.aiWeight = 0}), Add({.aiWeight = 1}), Add({.aiWeight = 3})};
  std::map<AbilityDataPtr, int> picks;
  for (int draw = 0; draw < 400; ++draw) ++picks[AbilitiesController::TryGetRandomAbilityByWeight(choices)];
  // Weights of 1 and 3 split 400 draws into about 100 and 300. The spread of such a count is near
  // 9, so a margin of 30 rarely fails by chance.
  EXPECT_NEAR(picks[choices[1]], 100, 30);
  EXPECT_EQ(picks[choices[1]] + picks[choices[2]], 400);
  // With nothing but a weight of 0 to choose from there is no pick, rather than an arbitrary one.
  EXPECT_EQ(AbilitiesController::TryGetRandomAbilityByWeight(std::span(choices).first(1)), nullptr);
}

}  // namespace
}  // namespace Tessarin
