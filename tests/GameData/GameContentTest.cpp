#include "GameData/GameContent.h"

namespace DataModels {
namespace {

ChapterGroup GroupWith(Text chapter, Text mission, Text category = {}, Text event = {}) {
  ChapterGroup group{.category = std::move(category), .eventId = event.view()};
  group.chapters = {Chapter{.identifier = std::move(chapter)}};
  group.chapters[0].missions = {Mission{.identifier = std::move(mission)}};
  return group;
}

TEST(GameContent, FindsChaptersAndMissionsInTheOrderOfTheDocument) {
  GameContent content;
  content.ChapterGroups = {{"Empty", {.category = "Standard", .eventId = "Storm"}},
                           {"B", GroupWith("B1", "Hunt", "Daily", "Storm")},
                           {"A", GroupWith("A1", "Hunt", "Daily", "Gone")}};
  content.Events["Storm"].id = "Storm";

  const auto& first = content.ChapterGroups.at("B");
  EXPECT_EQ(content.TryGetGroupOfMission("Hunt"), &first);
  EXPECT_EQ(content.TryGetChapterOfMission("Hunt"), content.TryGetChapter("B1"));
  EXPECT_EQ(content.TryGetMission("Hunt"), &first.chapters[0].missions[0]);
  EXPECT_EQ(content.TryGetDailyMission(), content.TryGetMission("Hunt"));
  EXPECT_EQ(content.TryGetGroupOfChapter("A1"), &content.ChapterGroups.at("A"));
  EXPECT_FALSE(content.TryGetMission("hunt"));

  const auto* storm = content.TryGetEvent(&first);
  ASSERT_TRUE(storm);
  EXPECT_EQ(content.TryGetChapterOfEvent(*storm), &first.chapters[0]) << "the first group with a chapter";
  EXPECT_FALSE(content.TryGetEvent(content.TryGetGroupOfChapter("A1")));
  EXPECT_FALSE(content.TryGetEvent(content.TryGetGroupOfChapter("none")));

  content.ChapterGroups.at("B").chapters.clear();
  EXPECT_FALSE(content.TryGetDailyMission()) << "the first daily group counts";
}

}  // namespace
}  // namespace DataModels
