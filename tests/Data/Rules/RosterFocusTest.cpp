/*
 * Finds the character that a link into the roster should open. The focus is either a task, such as
 * "Level" or "Equipment", which leads to a character of the wanted type who still has something to
 * gain, or the name of a character, which is returned as it is.
 */
#include "Data/Rules/RosterFocus.h"

#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class RosterFocusTest : public PlayerDataTest {
 protected:
  RosterFocusTest() {
    definitions->DefineContent(R"(
      "Characters": {
        "Mara": {"id": "Mara", "type": "Hero", "levelsArrayId": "Levels", "equipmentArrayId": "Spanner"},
        "Ilka": {"id": "Ilka", "type": "Hero", "levelsArrayId": "Levels", "equipmentArrayId": "Lamp"},
        "Rex": {"id": "Rex", "type": "Companion", "levelsArrayId": "Levels"}},
      "XpProgressions": {"Levels": {"xpProgressions": [{"requiredRank": 1, "minLevel": 1, "maxLevel": 10,
                                               "progressionCostsArrayId": "Free"}]}},
      "ProgressionCosts": {"Free": {"progressionCosts": []}},
      "Equipments": {"Spanner": {"equipments": [{"id": "Spanner", "maxLevel": 3}]},
                     "Lamp": {"equipments": [{"id": "Lamp", "maxLevel": 3}]}})");
  }
  std::string Resolve(const char* focus, const char* type = "Hero") const {
    return std::string(ResolveRosterFocus(focus, type, *userData, Content()));
  }
};

TEST_F(RosterFocusTest, ATaskLeadsToWhoCanStillDoIt) {
  // Mara is finished: level 10 is the highest for her rank and her Spanner is at 3 of 3. Ilka is
  // at level 5 and has no entry for her Lamp yet, so both tasks lead to her.
  Update(R"("characters": [
      {"data": {"definitionId": "Mara", "level": 10, "rank": 1, "equipments": [{"id": "Spanner", "level": 3}]}},
      {"data": {"definitionId": "Ilka", "level": 5, "rank": 1}},
      {"data": {"definitionId": "Rex", "level": 10, "rank": 1}}])");
  EXPECT_EQ(Resolve("Equipment"), "Ilka");
  EXPECT_EQ(Resolve("Level"), "Ilka");
  EXPECT_EQ(Resolve("Level", "Companion"), "") << "he is at his highest";
  // A name isn't checked for anything left to do, so Mara comes back although she is finished.
  EXPECT_EQ(Resolve("Mara"), "Mara");
}

}  // namespace
}  // namespace Tessarin
