/*
 * Checks how a DialogManager shows dialogues and standalone lines in two views, one for the layout
 * Default and one for Tutorial. A dialogue moves on by taps, by a skip or by a delay, and its task
 * is done once the last line has gone. Closed views are recognised by the analytics events that
 * they leave, which carry the id of a line. Dialogues that are started by name need their assets
 * first, so InitializeDialogAssetsAsync comes before StartDialogSequenceAsync and
 * ReleaseDialogAssets after it.
 */
#include "State/Sequences/DialogManager.h"

#include "Core/Sprites/SpriteAtlasController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/ScreenTest.h"
#include "View/Tutorial/DialogView.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// Dialogues of the test's own, with the game's screens, portraits and some of its texts.
class DialogManagerTest : public ScreenTest {
 protected:
  DialogManagerTest() {
    KeyValueStoreUtils::Initialize("player", false);
    forget(_addressables->InitializeAsync(&_downloads, &_scenes, {}));
    frames(5);
    load<DialogView>();
    load<FTUEDialogView>();
    // The lines below have the actor Handler, for whom the tests expect the name and portrait of
    // this hero.
    manager->SetSelectedHeroId("Hero_Mara");
  }
  ~DialogManagerTest() override {
    // The manager is disposed while the members that it uses still exist, as they are destroyed
    // after this body. A frame runs before the key value store is torn down.
    manager->Dispose();
    frames();
    KeyValueStoreUtils::Teardown();
  }

  // The id serves as the analytics event too, so that TakeClosed can tell which line a view closed
  // with. With a delay of -1 the line stays until something ends it.
  static Dialog Line(const char* id, const char* layout = "Default") {
    return {.id = id,
            .actorId = "Handler",
            .pose = "Neutral",
            .orientation = "Left",
            .layout = layout,
            .autoSkipDelay = -1,
            .position = "MidCenter",
            .isSequenceSkippable = true,
            .ftueCloseDialogAnalyticsEvent = id};
  }
  Task<> Show(const Dialog& line) {
    auto task = manager->ShowStandloneDialogAsync(line, /*isRaycastBlockingEnabled=*/true);
    finishAnimations();
    return task;
  }
  // The sequences whose views have closed since the last call.
  Words TakeClosed() {
    Words closed;
    // The exchange empties the recorder, so no event is counted twice. The JSON begins at the
    // first space, after the name of the event.
    for (const std::string& event : std::exchange(analytics->events, {}))
      if (event.starts_with("aldoran_first_time_user_experience"))
        closed.push_back(Json::parse(event.substr(event.find(' ')))["ftue_sequence"].text());
    return closed;
  }

  const std::shared_ptr<SmallContent> content = std::make_shared<SmallContent>();

 private:
  Aldoran::AddressableAssets::TestDownloadController _downloads;
  Aldoran::AddressableAssets::TestSceneController _scenes;
  const std::shared_ptr<AddressablesController> _addressables = std::make_shared<AddressablesController>();

 protected:
  // The initializer uses _addressables, so that member has to be declared above this one.
  const std::shared_ptr<SpriteAtlasController> atlases = std::make_shared<SpriteAtlasController>(
      std::make_shared<AssetLoaderController>(_addressables), sprites, false);
  const std::shared_ptr<DialogManager> manager =
      std::make_shared<DialogManager>(ui, atlases, content, analytics);
};

TEST_F(DialogManagerTest, ATapLeadsToTheNextLineAndToTheOtherView) {
  // Two lines of the layout Default are followed by one of Tutorial, so the first tap keeps the
  // view and the second one changes it.
  const auto dialogue = manager->StartDialogSequenceAsync(
      {Line("Landing_1_1"), Line("Landing_1_2"), Line("tip_dash", "Tutorial")});
  finishAnimations();
  EXPECT_TRUE(manager->IsPlayingDialog());
  EXPECT_TRUE(shows("Landing_1_1") && shows("Hero_Mara_name"));
  tapBackground();
  EXPECT_TRUE(shows("Landing_1_2"));
  EXPECT_EQ(TakeClosed(), Words{}) << "the view stays";
  tapBackground();
  finishAnimations();
  EXPECT_TRUE(shows("tip_dash"));
  EXPECT_FALSE(shows("Landing_1_2"));
  // The first view showed two lines but closes once, and it reports the line that it showed last.
  EXPECT_EQ(TakeClosed(), Words{"Landing_1_2"});
  tapBackground();
  finishAnimations();
  EXPECT_FALSE(manager->IsPlayingDialog() || shows("tip_dash"));
  EXPECT_TRUE(dialogue.done());
}

TEST_F(DialogManagerTest, SkippingEndsTheWholeDialogue) {
  const auto dialogue = manager->StartDialogSequenceAsync({Line("Landing_1_1"), Line("Landing_1_2")});
  press("btn_Skip");
  EXPECT_TRUE(dialogue.done());
  EXPECT_FALSE(shows("Landing_1_2"));
}

TEST_F(DialogManagerTest, ALineGoesOnByItselfInRealTime) {
  // Game time stands still, so the delay can run out in real time only.
  Loop::timeScale = 0;
  Dialog line = Line("Landing_1_1");
  line.autoSkipDelay = 2.5;
  const auto dialogue = manager->StartDialogSequenceAsync({line});
  // 25 frames of 0.1 come to 2.5 seconds, at which the line still stands. Two more make 2.7, and
  // it has ended.
  frames(25, 0.1);
  EXPECT_FALSE(dialogue.done());
  frames(2, 0.1);
  EXPECT_TRUE(dialogue.done());
}

TEST_F(DialogManagerTest, AlternativesTakeTurnsAndBringThePortraits) {
  // The alternatives differ in text and actor: A is spoken by Hero_Teo, B by the Handler with the
  // portrait of the selected hero.
  content->DefineContent(R"("Dialogs": {"Talk": {"dialogSequences": {
    "A": {"dialogs": {"1": {"id": "Landing_1_1", "actorId": "Hero_Teo", "orientation": "Left", "layout": "Default", "autoSkipDelay": -1}}},
    "B": {"dialogs": {"1": {"id": "Landing_1_2", "actorId": "Handler", "orientation": "Left", "layout": "Default", "autoSkipDelay": -1}}}}}})");
  // The dialogue can't be started by its name before its assets are initialized.
  EXPECT_THROW(manager->StartDialogSequenceAsync("Talk").result(), NotFoundError);
  Words told;
  for (int time = 0; time < 6; ++time) {
    const auto load = manager->InitializeDialogAssetsAsync("Talk");
    frames(5);
    EXPECT_TRUE(sprites->GetSprite("Hero_Teo_Neutral") || sprites->GetSprite("Hero_Mara_Neutral"));
    const auto dialogue = manager->StartDialogSequenceAsync("Talk");
    finishAnimations();
    told.emplace_back(shows("Landing_1_1") ? "A" : "B");
    // No tap comes before this, so releasing the assets must end the running dialogue as well as
    // drop the portraits.
    manager->ReleaseDialogAssets();
    finishAnimations();
    EXPECT_TRUE(dialogue.done());
    EXPECT_FALSE(sprites->GetSprite("Hero_Teo_Neutral") || sprites->GetSprite("Hero_Mara_Neutral"));
  }
  // Neighbouring rounds are compared, so either alternative may come first as long as the same one
  // never follows itself.
  for (std::size_t time = 1; time < told.size(); ++time) EXPECT_NE(told[time], told[time - 1]);
}

TEST_F(DialogManagerTest, ALineOfItsOwnIsReplacedByOneOfTheSameLayout) {
  const auto first = Show(Line("Landing_1_1", "Tutorial"));
  // The task of the replacing line is done at once, while the first one stays open and ends with
  // the view, whatever line that shows by then.
  EXPECT_TRUE(Show(Line("Landing_1_2", "Tutorial")).done());
  // A line of the other layout doesn't replace the one on the screen: its task is done at once and
  // it is never seen.
  EXPECT_TRUE(Show(Line("tip_dash")).done());
  EXPECT_TRUE(shows("Landing_1_2"));
  EXPECT_FALSE(shows("tip_dash"));
  manager->ForceRequestNextDialog();
  finishAnimations();
  EXPECT_TRUE(first.done());
  EXPECT_EQ(TakeClosed(), Words{"Landing_1_2"});
}

TEST_F(DialogManagerTest, ARequestEndsOnlyWhatIsShownAtThatMoment) {
  const auto first = Show(Line("Landing_1_1", "Tutorial"));
  // No frame runs between this request and the next line, which must not be ended by a request
  // made before it was shown.
  manager->ForceRequestNextDialog();
  const auto second = Show(Line("Landing_1_2", "Tutorial"));
  EXPECT_TRUE(first.done());
  EXPECT_FALSE(second.done());
  EXPECT_TRUE(shows("Landing_1_2"));
}

TEST_F(DialogManagerTest, ALineThatEndsLeavesTheDialogueBehindItOnTheScreen) {
  const auto line = Show(Line("tip_dash"));
  const auto dialogue = manager->StartDialogSequenceAsync({Line("Landing_1_1"), Line("Landing_1_2")});
  // A single tap counts for both: it ends the standalone line and takes the dialogue to its second
  // line.
  tapBackground();
  finishAnimations();
  EXPECT_TRUE(line.done());
  EXPECT_TRUE(shows("Landing_1_2"));
  tapBackground();
  finishAnimations();
  EXPECT_TRUE(dialogue.done());
  EXPECT_FALSE(shows("Landing_1_2"));
}

TEST_F(DialogManagerTest, AFailureLeavesNothingBehind) {
  // The layout of the second line is written in lower case, which is no known layout, so the
  // failure comes in the middle of the dialogue when the first view is already open.
  const auto dialogue =
      manager->StartDialogSequenceAsync({Line("Landing_1_1"), Line("Landing_1_2", "default")});
  tapBackground();
  finishAnimations();
  EXPECT_THROW(dialogue.result(), FormatError);
  EXPECT_FALSE(shows("Landing_1_1"));

  Dialog stranger = Line("Landing_1_1");
  stranger.actorId = "Nobody";
  // The second round shows that a failed load isn't remembered as if the assets were there.
  for (int time = 0; time < 2; ++time) {
    const auto load = manager->InitializeDialogAssetsAsync(stranger);
    frames(5);
    EXPECT_THROW(load.result(), Error) << "each call tries again";
  }
}

}  // namespace
}  // namespace Tessarin
