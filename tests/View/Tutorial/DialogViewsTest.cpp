/*
 * Shows lines of dialog in two views, one with portraits and one with a bubble, and checks the
 * texts, the places and the touches they answer. Lines go in through UpdateDialog, and requests
 * come back through events that are noted as the words "next" and "skip". A side or position the
 * view does not know ends in a FormatError. The opening dialogs of the story's missions are also
 * laid out in English and German to see that they fit.
 */
#include "View/ScreenTest.h"
#include "View/Tutorial/DialogView.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "engine/canvas/Picture.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

constexpr const char* kObjectiveKey = "objective_target_guards";

class DialogViewTest : public ScreenTest {
 protected:
  // Each test starts with a view that is open and already listened to.
  DialogViewTest() {
    view.OnNextDialogRequested.add(this, note("next"));
    view.OnSkipSequenceRequested.add(this, note("skip"));
    view.Open();
  }
  // The speaker is the same for all lines; the view shows his name and title under the keys
  // Hero_Teo_name and Hero_Teo_title.
  void Say(const Dialog& line, bool isBlocking, const Text& objective = {}) const {
    view.UpdateDialog(line, nullptr, "Hero_Teo", objective, isBlocking);
  }
  // Joins the names of the sides that show a picture. "Right" therefore also means that the left
  // one is hidden; both together would give "LeftRight".
  std::string GetPortraits() const {
    std::string shown;
    for (const char* side : {"Left", "Right"})
      if (view.object().findChild(side)->find<Picture>()->shown()) shown += side;
    return shown;
  }

  DialogView& view = load<DialogView>();
};

TEST_F(DialogViewTest, ShowsWhoSpeaksFromWhichSide) {
  Say({.id = "Landing_1_2", .orientation = "Right"}, true);
  finishAnimations();
  EXPECT_TRUE(shows("Hero_Teo_name") && shows("Hero_Teo_title") && shows("Landing_1_2"));
  EXPECT_EQ(GetPortraits(), "Right");
  // The same line now comes from the other side, so the right portrait of the first showing must
  // be gone after reopening.
  view.Close();
  finishAnimations();
  view.Open();
  Say({.id = "Landing_1_2", .orientation = "Left"}, true);
  finishAnimations();
  EXPECT_EQ(GetPortraits(), "Left");
  // The side is matched by case: "left" is not "Left".
  EXPECT_THROW(Say({.id = "Landing_1_2", .orientation = "left"}, true), FormatError);
}

TEST_F(DialogViewTest, ALineMayNameTheObjective) {
  Say({.id = "objective_clear", .orientation = "Left"}, true, kObjectiveKey);
  // The objective is given as a key. Its own text is looked up first and then put into the line,
  // which the expected text does by hand.
  EXPECT_TRUE(showsText(texts->GetText("objective_clear", {texts->GetText(kObjectiveKey)})));
}

TEST_F(DialogViewTest, OnlyABlockingLineHearsTouches) {
  const Dialog skippable{.id = "Landing_1_1", .orientation = "Left", .isSequenceSkippable = true};
  Say(skippable, true);
  press("btn_Skip");
  for (const char* part : {"Background", "Box", "Name", "Line", "TapHint"})
    tap(*view.object().findChild(part));
  // Five parts were tapped and give five times "next". The skip button gives only "skip", so its
  // press does not also ask for the next line.
  EXPECT_EQ(takeHeard(), (Words{"skip", "next", "next", "next", "next", "next"}));

  // The line may still be skipped, but without blocking the button goes and taps are ignored. The
  // last check below turns it round: blocking, but not skippable. The button needs both.
  Say(skippable, false);
  EXPECT_FALSE(shows("btn_Skip"));
  tapBackground();
  EXPECT_EQ(heard, Words{});

  Say({.id = "Landing_1_1", .orientation = "Left"}, true);
  EXPECT_FALSE(shows("btn_Skip"));
}

class OpeningWordsTest : public SessionScreenTest {
 protected:
  void Say(const Dialog& line) {
    view.UpdateDialog(line, nullptr, "Hero_Teo", nullptr, true);
    // The new text gets two frames to be laid out before it is measured.
    frames(2);
    EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>()) << line.id.view();
    // The culture is part of the name, so the pictures of one language do not replace those of the
    // other.
    savePictureIfAsked(format("words/{0}-{1}", line.id, texts->GetCurrentCulture().GetName()));
  }
  // Returns how many lines there are.
  std::size_t SayAll(const Text& dialogId) {
    std::size_t lines = 0;
    // A dialog holds sequences and these hold the lines. Each line goes through the checks of Say
    // before it is counted.
    for (const auto& [sequenceId, sequence] : session.GetContent().Dialogs.at(dialogId).dialogSequences)
      for (const auto& [id, line] : sequence.dialogs) Say(line), ++lines;
    return lines;
  }

  DialogView& view = load<DialogView>();
};

TEST_F(OpeningWordsTest, EachMissionOfTheStoryHasItsOwnWhichFitOnTheScreen) {
  view.Open();
  for (const char* culture : {"en-US", "de-DE"}) {
    speak(culture);
    // Begins empty for each language, because the same dialogs come round again in the second one.
    std::set<Text> said;
    for (const char* group : {"Group_Harbour", "Group_Marsh"})
      for (const Chapter& chapter : session.GetContent().ChapterGroups.at(group).chapters)
        for (const Mission& mission : chapter.missions) {
          if (!mission.bossFightId.empty()) continue;  // He speaks when he is met.
          // Ends the test here if there is no override, before the first one is read below.
          ASSERT_EQ(mission.dialogOverrides.size(), 1U) << mission.identifier.view();
          const Text& dialog = mission.dialogOverrides[0].dialogId;
          EXPECT_TRUE(said.insert(dialog).second) << "each is heard only once: " << dialog.view();
          EXPECT_GT(SayAll(dialog), 0U);
        }
  }
}

using FTUEDialogViewTest = ScreenTest;

TEST_F(FTUEDialogViewTest, ItsBubbleStandsWhereTheLineSays) {
  auto& view = load<FTUEDialogView>();
  const Rectangle& bubble = *view.object().findChild("Bubble")->find<Rectangle>();
  const Rectangle& room = *view.object().findChild("Content")->find<Rectangle>();
  // Half of the space the bubble leaves free on each axis. In a room 1000 wide, a bubble of 400
  // can move 300 either way, so Left means -300, Right 300 and Center 0.
  const Vec2 reach = (room.size() - bubble.size()) * 0.5f;
  view.Open();
  for (const auto& [position, place] :
       std::initializer_list<std::pair<const char*, Vec2>>{{"BottomRight", {1, -1}},
                                                           {"TopLeft", {-1, 1}},
                                                           {"MidCenter", {0, 0}},
                                                           {"MidLeft", {-1, 0}},
                                                           {"TopCenter", {0, 1}}}) {
    view.UpdateDialog({.id = "Landing_1_1", .position = position}, nullptr, "Hero_Teo", nullptr, false);
    frames();
    EXPECT_EQ(bubble.anchoredPosition(), Vec2(reach.x * place.x, reach.y * place.y)) << position;
  }
  // "Top" names only the height and lacks the side, so it is refused.
  EXPECT_THROW(view.UpdateDialog({.position = "Top"}, nullptr, "Hero_Teo", nullptr, false), FormatError);
}

TEST_F(FTUEDialogViewTest, ATapAsksForTheNextLine) {
  auto& view = load<FTUEDialogView>();
  view.OnNextDialogRequested.add(this, note("next"));
  view.Open();
  for (const bool isBlocking : {true, false}) {
    view.UpdateDialog({.id = "Landing_1_1", .position = "MidCenter"}, nullptr, "Hero_Teo", nullptr,
                      isBlocking);
    for (const char* part : {"Background", "Bubble", "TapHint"}) tap(*view.object().findChild(part));
    // Three parts are tapped each time: a blocking line gives three requests, the other none.
    // Taking the words keeps the two rounds apart.
    EXPECT_EQ(takeHeard(), isBlocking ? Words(3, "next") : Words{});
  }
}

TEST_F(FTUEDialogViewTest, WhoHasAKeyboardHearsOfHisKeys) {
  auto& view = load<FTUEDialogView>();
  view.Open();
  const auto say = [&](const char* line) {
    view.UpdateDialog({.id = line, .position = "TopLeft"}, nullptr, "Hero_Teo", nullptr, false);
  };
  say("tutorial_shoot");
  EXPECT_TRUE(shows("tutorial_shoot"));
  *FTUEDialogView::KeyNames = {"key_WASD", "key_Space", "key_LeftShift", "key_Digit1"};
  // The key names belong to the class and not to this view. Once they are set, the same line has a
  // text that speaks of the keys, while Landing_1_1 below keeps its usual one.
  say("tutorial_shoot");
  EXPECT_TRUE(showsText("There they are! Hold down the space bar, and Mara shoots at the nearest one."));
  say("Landing_1_1");
  EXPECT_TRUE(shows("Landing_1_1"));
}

}  // namespace
}  // namespace Tessarin
