/*
 * Builds a small GameContent in memory and checks its lookups against the addresses of the records
 * in it, so that a copy or an equal record elsewhere would fail. The searches rest on tables that
 * keep the order of insertion. A second test reads short JSON texts into record types instead,
 * without a GameContent.
 */
#include "GameData/GameContent.h"

#include "GameData/Actions.h"
#include "GameData/DailyObjectives.h"
#include "engine/reflection/Records.h"

namespace DataModels {
namespace {

// Makes a group with one chapter that holds one mission, the least that the lookups by id can walk
// through.
ChapterGroup GroupWith(Text chapter, Text mission, Text category = {}, Text event = {}) {
  ChapterGroup group{.category = std::move(category), .eventId = event.view()};
  group.chapters = {Chapter{.identifier = std::move(chapter)}};
  group.chapters[0].missions = {Mission{.identifier = std::move(mission)}};
  return group;
}

TEST(GameContent, FindsChaptersAndMissionsInTheOrderOfTheDocument) {
  GameContent content;
  // B comes before A although it sorts after it, and both have a Daily mission Hunt, so a table
  // sorted by key would give the wrong group. Empty also names Storm but has no chapter.
  content.ChapterGroups = {{"Empty", {.category = "Standard", .eventId = "Storm"}},
                           {"B", GroupWith("B1", "Hunt", "Daily", "Storm")},
                           {"A", GroupWith("A1", "Hunt", "Daily", "Gone")}};
  content.Events["Storm"].id = "Storm";

  const auto& first = content.ChapterGroups.at("B");
  EXPECT_EQ(content.TryGetChapterGroupFromMissionId("Hunt"), &first);
  EXPECT_EQ(content.TryGetChapterFromMissionId("Hunt"), content.TryGetChapterFromId("B1"));
  EXPECT_EQ(content.TryGetMissionFromId("Hunt"), &first.chapters[0].missions[0]);
  EXPECT_EQ(content.GetDailyMission(), content.TryGetMissionFromId("Hunt"));
  EXPECT_EQ(content.TryGetChapterGroupFromChapterId("A1"), &content.ChapterGroups.at("A"));
  EXPECT_FALSE(content.TryGetMissionFromId("hunt"));
  content.ChapterGroups["Unnamed"] = GroupWith({}, {});
  EXPECT_FALSE(content.TryGetChapterGroupFromMissionId({})) << "nobody looks for a mission without an id";

  const auto* storm = content.TryGetAssociatedEvent(&first);
  ASSERT_TRUE(storm);
  EXPECT_EQ(content.TryGetAssociatedChapter(*storm), &first.chapters[0]) << "the first group with a chapter";
  // A1 names the event Gone, which isn't in Events, and the id none gives no group at all; a null
  // group is accepted and has no event.
  EXPECT_FALSE(content.TryGetAssociatedEvent(content.TryGetChapterGroupFromChapterId("A1")));
  EXPECT_FALSE(content.TryGetAssociatedEvent(content.TryGetChapterGroupFromChapterId("none")));

  EXPECT_EQ(content.TryGetAssociatedEvent(first.chapters[0].missions[0]), storm);
  EXPECT_EQ(&content.TryGetAssociatedEventAndChapter(first).value().chapter, &first.chapters[0]);
  EXPECT_FALSE(content.TryGetAssociatedEventAndChapter(content.ChapterGroups.at("Empty")));
  content.Events[""].id = "";
  const ChapterGroup withoutEvent;
  EXPECT_FALSE(content.TryGetAssociatedEvent(&withoutEvent));

  // A still has a Daily mission, but the search stops at B, the first Daily group, even with its
  // chapters gone.
  content.ChapterGroups.at("B").chapters.clear();
  EXPECT_FALSE(content.GetDailyMission()) << "the first daily group counts";
}

// Nothing else would notice that one of these can't be read.
TEST(GameContent, ListsThatNoDocumentHasYetCanBeRead) {
  // The record passed in serves to name the type; its value is not used.
  const auto read = []<class Record>(Record, std::string_view text) {
    return reflect::fromJson<Record>(text, {.strict = true});
  };
  EXPECT_EQ(
      read(StatsProgressionEffectList(), R"({"effects": {"a": {"maxStack": 2}}})").effects.at("a").maxStack,
      2);
  EXPECT_EQ(read(ActionList(), R"({"actions": {"a": {"duration": 2}}})").actions.at("a").duration, 2);
  EXPECT_EQ(read(ActionQueueList(), R"({"actionQueues": {"a": {"id": "b"}}})").actionQueues.at("a").id, "b");
  EXPECT_EQ(read(MissionTable(), R"({"missionList": [{"identifier": "b"}]})").missionList[0].identifier, "b");
  const auto objectives = read(DailyObjectiveConfigurations(),
                               R"({"dailyObjectiveConfiguration": {"refreshCosts": [{"amount": 2}]}})");
  EXPECT_EQ(objectives.dailyObjectiveConfiguration.refreshCosts[0].amount, 2);
  const auto reward =
      read(DefaultReward(), R"({"maxValue": "9", "type": "xp", "amount": 0.5, "contentId": "b"})");
  EXPECT_EQ(reward.amount, 0.5f);
}

}  // namespace
}  // namespace DataModels
