/*
 * Fills in plain mission and chapter records and asks them when the next reset comes and which
 * difficulty is played.
 */
#include "GameData/Chapters.h"

namespace DataModels {
namespace {

TEST(Mission, ResetsAtTheEndOfEachCycle) {
  Mission mission;
  EXPECT_EQ(mission.GetNextResetTime(5000), 0);
  // A start of 1000 and a cycle of 3600 end cycles at 4600, 8200 and 11800, so 8199.5 gives 8200
  // but 8200 itself gives 11800. Before the start, the start is the answer.
  for (const auto& [start, cycle, now, next] :
       std::initializer_list<std::tuple<int, int, double, std::int64_t>>{
           {1000, 86400, 1000, 87400},
           {1000, 86400, 87400, 173800},
           {1000, 86400, 500, 1000},
           {1000, 3600, 8199.5, 8200},
           {1000, 3600, 8200, 11800},
           {1767571200, 86400, 1800057599.0, 1800057600},  // a second before it, many cycles later
           {1767571200, 86400, 1800057600.0, 1800144000}}) {
    mission.startTimestamp = start;
    mission.cycleDuration = cycle;
    EXPECT_EQ(mission.GetNextResetTime(now), next) << now;
  }
}

TEST(Chapter, PlaysAMissionAtItsOwnDifficultyOrTheEasyOne) {
  Mission mission;
  mission.difficulties = {
      {.id = "a", .type = "Medium"}, {.id = "b", .type = "Easy"}, {.id = "c", .type = "Easy"}};
  Chapter chapter;
  // Hard isn't offered and medium differs in case, so both fall back to b, the first Easy one.
  for (const auto& [type, difficulty] : {std::pair("Medium", "a"), {"Hard", "b"}, {"medium", "b"}}) {
    chapter.type = type;
    EXPECT_EQ(chapter.TryGetDifficulty(mission)->id, difficulty) << type;
  }
  EXPECT_FALSE(chapter.TryGetDifficulty({}));
}

}  // namespace
}  // namespace DataModels
