/*
 * Tests how one item is picked from a list of dialogues, tips or calendars, and what comes back
 * when none fits. The fixture opens the key-value store before each test and closes it afterwards.
 */
#include "Data/Rules/ContentChoice.h"

#include "Utilities/Device/KeyValueStoreUtils.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

class ContentChoiceTest : public engine::FrameworkTest {
 protected:
  ContentChoiceTest() { KeyValueStoreUtils::Initialize("AnonymousUser", false); }
  ~ContentChoiceTest() override { KeyValueStoreUtils::Teardown(); }
};

TEST_F(ContentChoiceTest, DialoguesComeRoundBeforeTheyRepeat) {
  DialogList dialogs;
  EXPECT_FALSE(ChooseDialogSequence(dialogs, "Greeting"));
  dialogs.dialogSequences = {{"Hello", {}}, {"Hi", {}}, {"Hey", {}}};
  const DialogSequence* last = nullptr;
  // Twenty rounds make a chance success unlikely. Each round of three must play all three
  // dialogues, and last is kept across rounds so that a new one can't open with the dialogue that
  // closed the one before.
  for (int round = 0; round < 20; ++round) {
    std::set<const DialogSequence*> played;
    for (int i = 0; i < 3; ++i) {
      const DialogSequence* next = ChooseDialogSequence(dialogs, "Greeting");
      EXPECT_NE(next, last);
      played.insert(last = next);
    }
    EXPECT_EQ(played.size(), 3);
  }
  dialogs.dialogSequences = {{"Hello", {}}};
  // With a single dialogue a repeat can't be avoided, so the second call must still return it.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ChooseDialogSequence(dialogs, "Greeting"));
}

TEST_F(ContentChoiceTest, TipsSuitTheMissionAndThePlayer) {
  const auto tag = [](std::int32_t mask) {
    return Tag{.tagSetType = "BossType", .maskType = "Include", .mask = mask};
  };
  Mission mission;
  mission.tagObjectives = {{}, {.missionTags = {tag(0b10)}}};
  // Only "boss" may be drawn: 0b01 shares no bit with the mission's 0b10, "locked" has a
  // requirement that areMet refuses, and "never" weighs 0. The weights of 9 make a tip that slips
  // through likely to show.
  const List<Tooltip> tips = {{.id = "other boss", .weight = 9, .missionTags = {tag(0b01)}},
                              {.id = "locked", .weight = 9, .requirements = {{.type = "AlwaysFalse"}}},
                              {.id = "boss", .weight = 1, .missionTags = {tag(0b10)}},
                              {.id = "never", .weight = 0}};
  const auto areMet = [](const List<Requirement>& requirements) { return requirements.empty(); };
  const Tooltip* tip = ChooseTooltip(tips, mission, areMet);
  ASSERT_TRUE(tip);
  EXPECT_EQ(tip->id, "boss");
  EXPECT_FALSE(ChooseTooltip({}, mission, areMet));
}

TEST_F(ContentChoiceTest, TheFirstOfTheMostUrgentCalendarsIsTheUsualOne) {
  EXPECT_EQ(GetDefaultCalendar({}).id, "EmptyCalendar");
  // A lower number is more urgent. b and c tie at 1, and the earlier one wins.
  EXPECT_EQ(GetDefaultCalendar({{"a", {.id = "a", .priority = 2}},
                                {"b", {.id = "b", .priority = 1}},
                                {"c", {.id = "c", .priority = 1}}})
                .id,
            "b");
}

}  // namespace
}  // namespace Tessarin
