/*
 * Checks which mobs an encounter buys for its slots and what is left of its budget. PlaceSlots
 * builds a scene of one wave from the fields of each slot, ChooseMobs spends the budget, and
 * GetChosenMobs lists the result in slot order with "-" for a slot that stays empty. The expected
 * sums follow from Small and Twin costing 100 and Large 150.
 */
#include <set>

#include "support/WavesTest.h"

namespace Tessarin {
namespace {

class MobChoiceTest : public WavesTest {
 protected:
  // An encounter of one wave. Each slot is given by the fields of its WaveSpawn.
  Encounter& PlaceSlots(const std::vector<std::string>& slots, const std::string& encounterFields = {}) {
    // Each name begins with a comma, which the null in front of them makes valid.
    // `encounterFields` must end with a comma of its own.
    std::string names, children;
    for (std::size_t i = 0; i < slots.size(); ++i) {
      names += R"(, "#S)" + std::to_string(i) + '"';
      children += R"(, "/S)" + std::to_string(i) + R"(": {"WaveSpawn": {)" + slots[i] + "}}";
    }
    return *Place(R"("Encounter": {)" + encounterFields +
                  R"( "_waves": [null, "#"]}, "Wave": {"_spawns": [null)" + names + "]}" + children)
                .GetEncounters()[0];
  }
  static std::string Asking(int include, int exclude = 0, int contribution = 100) {
    // The masks are bits: 1 asks for Small, 2 for Large, 4 for Twin. An include of 0 asks for
    // nothing in particular.
    return R"("_tagDatabase": "@test/Mobs", "_tagSetList": ["@test/Kinds"], "_maskTupleList": [[)" +
           std::to_string(include) + ", " + std::to_string(exclude) + R"(]], "_warpointContribution": )" +
           std::to_string(contribution);
  }

  const std::string kFixed = R"("_mobTemplate": "@test/Large")";
};

TEST_F(MobChoiceTest, TheBudgetIsScaledByTheLargerFormulaInSinglePrecision) {
  const struct {
    float Scale, Minimum;
    // The larger factor applies and the product is rounded up: 300 * 1.001 gives 301. In double
    // precision 300 * 1.1f would lie just above 330 and become 331. Too large a product stops at
    // the greatest int, and a NaN is passed over.
    int Budget;
  } cases[] = {{1.1f, 1, 330}, {0.8f, 1.25f, 375}, {1.001f, 0, 301}, {1e30f, 1, 2147483647}, {0, NAN, 0}};
  for (const auto& each : cases) {
    ScaleBudgets(each.Scale, each.Minimum);
    const Encounter& encounter = PlaceSlots({kFixed, kFixed, kFixed});
    EXPECT_EQ(encounter.WarpointBudget, 300);
    ChooseMobs();
    EXPECT_EQ(encounter.WarpointBudget, each.Budget) << "a fixed mob costs nothing";
  }

  content.Formulas.clear();
  EXPECT_THROW(ChooseMobs(), NotFoundError);
  // The formulas are still missing, but an encounter that ignores its budget doesn't need them. It
  // starts from the greatest int and pays 150 twice.
  const Encounter& unlimited =
      PlaceSlots({Asking(2, 0, 0), Asking(2, 0, 0)}, R"("_ignoreWarpointBudget": true,)");
  ChooseMobs();
  EXPECT_EQ(GetChosenMobs(), "Large Large");
  EXPECT_EQ(unlimited.WarpointBudget, 2147483647 - 300);
}

TEST_F(MobChoiceTest, SlotsSpendTheBudgetInTheirOrderUntilItIsExactlyUsedUp) {
  PlaceSlots({Asking(2), Asking(2), Asking(1, 0, 0), kFixed});
  ChooseMobs();
  EXPECT_EQ(GetChosenMobs(), "Large Large - Large");

  // Of 270, Large takes 150. The 120 left are too few for another, but enough for Small, which
  // leaves 20.
  const Encounter& encounter = PlaceSlots({Asking(2, 0, 90), Asking(2, 0, 90), Asking(1, 0, 90)});
  ChooseMobs();
  EXPECT_EQ(GetChosenMobs(), "Large - Small") << "a slot that can afford nobody doesn't stop the next";
  EXPECT_EQ(encounter.WarpointBudget, 20);
}

TEST_F(MobChoiceTest, ADrawThatCostsTooMuchGivesWayToTheFirstOfTheCheapest) {
  const char* expected[] = {"Small", "Small", "Twin"};  // When Small, Large or Twin is drawn.
  std::set<int> draws;
  for (int seed = 0; seed < 12; ++seed) {
    PlaceSlots({Asking(0, 0, 120)});
    ChooseMobs({}, seed);
    // The same seed repeats the draw that ChooseMobs made. A drawn Large costs 150 of 120, so
    // Small, listed before the equally cheap Twin, takes its place.
    const int draw = *draws.insert(Random(seed).intIn(0, 3)).first;
    EXPECT_EQ(GetChosenMobs(), expected[draw]);
  }
  EXPECT_EQ(draws.size(), 3u);
}

TEST_F(MobChoiceTest, TheEncounterAddsToTheTagsOfASlotAndTheMissionReplacesThem) {
  const std::string anyKind = R"("_tagDatabase": "@test/Mobs", "_warpointContribution": 200)";
  const std::string withoutSmall = R"("_tagSetList": ["@test/Kinds"], "_maskTupleList": [[0, 1]],)";
  const std::string anyLevel = R"("_ignorePlayerProgressionLevel": true,)";
  const DataModels::Tag twins{.tagSetType = "Kinds", .maskType = "Include", .mask = 4};
  const DataModels::Tag overriding{.overrideTargetTagSet = "Kinds",
                                   .overrideTargetMaskType = "Include",
                                   .overrideTargetMask = 2,
                                   .tagSetType = "Kinds",
                                   .maskType = "Include",
                                   .mask = 1};
  const struct {
    std::string Slot, Encounter;
    List<DataModels::Tag> Mission;
    const char* Chosen;
  } cases[] = {{Asking(0, 4, 200), withoutSmall, {}, "Large"},
               {anyKind, withoutSmall, {twins}, "Twin"},
               {Asking(1), "", {twins}, "Twin"},
               {Asking(1, 4), "", {twins}, "-"},
               {Asking(1), "", {{.tagSetType = "Others", .maskType = "Include", .mask = 4}}, "Small"},
               {Asking(0, 4), "", {{.tagSetType = "Kinds", .maskType = "Exclude", .mask = 3}}, "Twin"},
               {Asking(2, 0, 200), "", {overriding}, "Small"},
               {Asking(4), "", {overriding}, "Twin"},
               {Asking(8), "", {}, "-"},
               {Asking(16), "", {}, "-"},
               {Asking(8), anyLevel, {}, "Veteran"},
               {Asking(16), anyLevel, {}, "Stranger"}};
  for (const auto& each : cases) {
    PlaceSlots({each.Slot}, each.Encounter);
    ChooseMobs(each.Mission);
    EXPECT_EQ(GetChosenMobs(), each.Chosen) << "case " << &each - cases;
  }
}

}  // namespace
}  // namespace Tessarin
