/*
 * Plays the middle part of the world map as a player would, by pressing, tapping and going back,
 * and checks what the map asks for. The fixture completes two missions, opens the map with sample
 * data and writes its requests for chapters and for going back into a list of heard words. Taking
 * that list empties it for the next step. The tests cover the choice of chapter and difficulty,
 * the reasons for locks, and the events.
 */
#include "View/WorldMap/WorldMapCenterView.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Events/EventsCollectionWidget.h"
#include "View/ScreenTest.h"
#include "View/WorldMap/ChapterDifficultySelectorWidget.h"
#include "engine/canvas/Toggle.h"
#include "support/ScreenSamples.h"

namespace Tessarin {
namespace {

class WorldMapCenterViewTest : public SessionScreenTest {
 protected:
  WorldMapCenterViewTest() {
    // The marsh is open, and the harbour's second difficulty.
    for (const char* mission : {"Mission_Harbour_05", "Mission_Marsh_05"})
      session.Receive(
          format(R"("updatedData": {{"missionHistories": [{{"objectId": "{0}", "data": {{"missionHistories":
          {{"0": {{"repetitionCount": 1, "difficultyHistories": [{{"difficultyId": "{0}_Easy", "difficultyCompleted": true}}]}}}}}}}}]}})",
                 mission));
    // Opened only after the missions have been received, so that the map starts with the progress
    // already made.
    GetScreenSamples("WorldMapCenterView").front().open(map, *texts);
    map.OnNewChapterRequested.add(this, [this](const ChapterGroup& group, const Chapter& chapter) {
      heard.push_back(group.identifier + " " + chapter.type);
    });
    map.OnBackRequested.add(this, [this] {
      heard.emplace_back("back");
      // Tells the map that the request has been dealt with.
      return true;
    });
    finishAnimations();
  }
  // Lets animations end before the tap, since the place of the toggle is read from the screen, and
  // after it, so that the list is fully open or closed for the next step.
  void ToggleList() const {
    finishAnimations();
    const Toggle& toggle = *Ref(map.object().findBelow<Toggle>());
    tapAt(Rectangle::of(toggle.object()).screenRect().center());
    finishAnimations();
  }

  WorldMapCenterView& map = load<WorldMapCenterView>();
};

TEST_F(WorldMapCenterViewTest, EachChapterRemembersTheDifficultyThatThePlayerHasChosen) {
  press("difficulties_Medium");
  ToggleList();
  press("Group_Marsh");
  EXPECT_FALSE(canPress("Group_Marsh"));  // The list has closed.
  ToggleList();
  // No difficulty is pressed here. Medium comes from the choice made at the start, while the
  // marsh, never touched, begins with Easy.
  press("Group_Harbour");
  EXPECT_EQ(takeHeard(), (Words{"Group_Harbour Medium", "Group_Marsh Easy", "Group_Harbour Medium"}));
}

TEST_F(WorldMapCenterViewTest, ALockedDifficultyTellsWhyForAMoment) {
  // Pressing a locked difficulty only explains itself: no chapter is requested, as the empty list
  // at the end shows.
  press("difficulties_Hard");
  EXPECT_TRUE(shows("requirement_marsh_medium"));
  frames(80);
  EXPECT_FALSE(shows("requirement_marsh_medium"));
  EXPECT_EQ(takeHeard(), Words{});
}

TEST_F(WorldMapCenterViewTest, TheReasonForALockStaysNoLongerThanItIsWanted) {
  const auto showReason = [] {
    press("difficulties_Hard");
    frames(5);
    EXPECT_TRUE(shows("requirement_marsh_medium"));
  };
  showReason();
  // The reason has been up for only five frames, so it would still be there on return if hiding
  // the map didn't end it.
  map.object().setActive(false);  // Another screen opens.
  frames(1);
  map.object().setActive(true);
  frames(1);
  EXPECT_FALSE(shows("requirement_marsh_medium"));

  showReason();
  const ChapterGroup& marsh = session.GetContent().ChapterGroups.at("Group_Marsh");
  // Showing another chapter ends the reason too, since it was about a difficulty of the one
  // before.
  map.DisplaySelectedChapter(marsh, marsh.chapters.front());
  frames(1);
  EXPECT_FALSE(shows("requirement_marsh_medium"));
}

TEST_F(WorldMapCenterViewTest, TheDifficultiesCanBeMadeAnew) {
  map.GetDifficultySelectorWidget()->ClearWidgets();
  frames(1);
  EXPECT_FALSE(canPress("difficulties_Medium"));
  const ChapterGroup& harbour = session.GetContent().ChapterGroups.at("Group_Harbour");
  // Takes the chapter first and the group second, the other way round from DisplaySelectedChapter.
  // Filling the widgets is no request by itself, so only the press below is heard.
  map.PopulateChapters(harbour.chapters.front(), harbour);
  press("difficulties_Medium");
  EXPECT_EQ(takeHeard(), Words{"Group_Harbour Medium"});
}

TEST_F(WorldMapCenterViewTest, EventsWaitUntilThePlayerIsReadyForThem) {
  const Ref events = map.object().findBelow<EventsCollectionWidget>();
  EXPECT_TRUE(events->activeAndEnabled());
  const auto pictures = std::make_shared<MultiSourceSpriteController>(nullptr);
  // Without permission the strip of events is switched off as a whole, though it was active
  // before.
  map.SetupEvents(pictures.get(), /*areEventsEnabled=*/false);
  EXPECT_FALSE(events->activeAndEnabled());
}

TEST_F(WorldMapCenterViewTest, TheEventsAreMarkedOnlyForWhatThePlayerFindsThere) {
  const Ref events = map.object().findBelow<EventsCollectionWidget>();
  const auto isMarked = [&] {
    // The mark is brought up to date by this call, so it has to come before the look at the
    // notifier.
    events->RefreshEvents();
    return map.object().findChild("EventHub")->findChild("Notifier")->active();
  };
  // Notes the storm and the tide as seen just now, in the state named here. That leaves the hunt
  // as the only reason for a mark.
  for (const auto& [event, state] : {std::pair("Event_Storm", "Active"), {"Event_Tide", "Preview"}}) {
    KeyValueStoreUtils::SetString(format("{0}_LastViewedUnixSeconds", event),
                                  format("{0}", SampleSession::kNow));
    KeyValueStoreUtils::SetString(format("{0}_LastViewedState", event), state);
  }
  EXPECT_TRUE(isMarked()) << "he hasn't seen the hunt";
  // Takes away all states of the event requirements. The hunt is then closed to the player, and an
  // event he can't enter mustn't be marked.
  session.userData->GetCore().GetResponseDataDistributor().Distribute(
      {{"eventRequirements", Json::parse(R"({"data": {"eventRequirementStates": {}}})")}}, {}, {});
  EXPECT_FALSE(isMarked()) << "the hunt isn't open to him";
}

TEST_F(WorldMapCenterViewTest, TheBackKeyClosesTheListFirst) {
  ToggleList();
  // The first back key closes the list and requests the chapter that is selected, here the one
  // from the start. Only the second reaches the handler for going back.
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"Group_Harbour Easy"});
  EXPECT_FALSE(canPress("Group_Marsh"));
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"back"});
}

TEST_F(WorldMapCenterViewTest, TheBackKeyKeepsTheDifficultyToWhichTheGameHasLedThePlayer) {
  const ChapterGroup& harbour = session.GetContent().ChapterGroups.at("Group_Harbour");
  // The game chooses the second chapter, with no press by the player. The back key must request
  // that one and not fall back to Easy.
  map.DisplaySelectedChapter(harbour, harbour.chapters[1]);
  ToggleList();
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"Group_Harbour Medium"});
}

TEST_F(WorldMapCenterViewTest, TheSelectedChapterDoesNothing) {
  ToggleList();
  // The list also stays open, so the marsh can still be pressed.
  press("Group_Harbour");
  EXPECT_EQ(takeHeard(), Words{});
  EXPECT_TRUE(canPress("Group_Marsh"));
}

TEST_F(WorldMapCenterViewTest, AChapterThatIsInNoListLeavesTheFirstOneNamed) {
  ChapterGroup gyms = session.GetContent().ChapterGroups.at("Group_Marsh");
  // A copy under a name that isn't in the content. The list has no entry to select for it and
  // keeps the first name, but the difficulties are those of the copy.
  gyms.identifier = "GYMS";
  map.PopulateChapters(gyms.chapters.front(), gyms);
  EXPECT_TRUE(shows("Group_Harbour"));
  // Compares addresses: the widget returns the very chapter it was given, not one that is equal to
  // it.
  EXPECT_EQ(map.GetDifficultySelectorWidget()->GetSelectedDifficulty(), gyms.chapters.data());
}

TEST_F(WorldMapCenterViewTest, TheStripHasTheEventsOfNowTheMostImportantOneFirst) {
  map.OnSpecificEventRequested.add(this, [this](const TessarinEvent& event) { heard.push_back(event.id); });
  map.OnEventExpired.add(this, [this](const TessarinEvent& event) { heard.push_back("end of " + event.id); });
  press("event_hunt_name");
  EXPECT_EQ(takeHeard(), Words{"Event_Hunt"});
  const auto heightOf = [](const char* key) {
    return player::Screen::findButton(player::Screen::wording(key))->y;
  };
  // The y axis points up, so the larger value is the upper button.
  EXPECT_GT(heightOf("event_hunt_name"), heightOf("event_storm_name"));
  EXPECT_FALSE(shows("event_tide_name"));

  Loop::frame(71'980);  // The hunt ends an hour before the storm does.
  // One leap and 250 frames of 0.3 seconds make 72,055 seconds. By then the hunt has ended and is
  // reported once, while the storm has most of its extra hour left.
  for (int frame = 0; frame < 250; ++frame) Loop::frame(0.3);
  EXPECT_EQ(takeHeard(), Words{"end of Event_Hunt"});
  EXPECT_TRUE(canPress("event_storm_name"));
  EXPECT_FALSE(shows("event_hunt_name"));
}

}  // namespace
}  // namespace Tessarin
