/*
 * Builds a table of mob power by level from altered sample content and checks the lookups in both
 * directions. The table ends at the first level stronger than the strongest mission or at the
 * content's highest mob level, whichever comes first. Requests beyond its ends get the nearest
 * level it has.
 */
#include "Game/Missions/MobPowerController.h"

#include <gtest/gtest.h>

#include "GameData/GameContent.h"
#include "support/SampleContent.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// The sample game's guard has a power of 80 at level 1, and about 8 more with each level.
class MobPowerControllerTest : public testing::Test {
 protected:
  void Build(int highestMissionPower, int maxMobLevel) {
    definitions->Read(sampleDocument);
    GameContent content = definitions->GetGameContent();
    content.GameConstants["Default"].maxMobLevel = maxMobLevel;
    for (auto& [id, group] : content.ChapterGroups)
      for (Chapter& chapter : group.chapters)
        for (Mission& mission : chapter.missions)
          for (MissionDifficulty& difficulty : mission.difficulties)
            difficulty.enemyPower = highestMissionPower;
    definitions->Define("gameContent", reflect::toJson(content));
    table.BuildAllMobPowerLevels();
  }
  int PowerAt(int level) const { return table.GetMobPowerForLevel("Mob_Guard", level); }
  int LevelFor(int power) const { return table.GetMobLevelforPower("Mob_Guard", power); }

  // Declared before the table, whose initializer uses it.
  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  MobPowerController table{std::make_shared<FakePlayer>(), definitions};
};

TEST_F(MobPowerControllerTest, TheNearestLevelIsChosenAndATieGoesDown) {
  Build(100, 50);
  ASSERT_EQ(PowerAt(1), 80);
  ASSERT_EQ(PowerAt(2), 88);
  // 84 is 4 away from both 80 and 88, so level 1 wins the tie, while 85 is nearer to 88. INT32_MIN
  // lies further from 80 than an int can express.
  const std::pair<int, int> levelsByPower[] = {{INT32_MIN, 1}, {80, 1}, {84, 1}, {85, 2}, {88, 2}, {95, 3}};
  for (const auto& [power, level] : levelsByPower) EXPECT_EQ(LevelFor(power), level) << power;

  // Level 4 is the first that is too strong for every mission, and so the last.
  EXPECT_EQ(LevelFor(INT32_MAX), 4);
  EXPECT_EQ(PowerAt(40), PowerAt(4));
  EXPECT_EQ(table.GetMobLevelforPower("Hero_Mara", 1000), 1);
  EXPECT_EQ(table.GetMobPowerForLevel("Hero_Mara", 3), 1);
}

TEST_F(MobPowerControllerTest, ARebuiltTableEndsAtTheHighestLevelOfTheContent) {
  // The missions' power of 1000 is out of reach, so the content's limit decides, with level 1 as
  // the least. The second round reuses the table, and rows left from the first would give 5.
  for (const auto& [maxMobLevel, lastLevel] : {std::pair{5, 5}, {0, 1}}) {
    Build(1000, maxMobLevel);
    EXPECT_EQ(LevelFor(1000), lastLevel);
  }
}

TEST_F(MobPowerControllerTest, ContentWithoutDifficultiesIsAnError) {
  EXPECT_THROW(table.BuildAllMobPowerLevels(), NotFoundError);
}

}  // namespace
}  // namespace Tessarin
