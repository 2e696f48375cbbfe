/*
 * Follows a player without a name through the lesson that asks for his age and then for his name.
 * The fixture plays the start of the game, reopens the lesson and stops at whichever question
 * comes first. The tests cover an age that is too low, a restart between the two questions, and
 * names being switched off while the age is asked for.
 */
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Tutorial/FTUEController.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

class NamelessPlayer : public GameTest {
 protected:
  // The lesson is queued before it is started, so the order of the two events matters. Either
  // question ends the wait, because the age is skipped once it is known; the caller checks which
  // one it is.
  void reachTheLesson() {
    launch();
    ASSERT_TRUE(playToTheEnd());
    services().ftueController->SetSequenceNotCompleted("FTUE_Name");
    FTUEEvents::SendContextualEvent("queue-contextual");
    FTUEEvents::SendContextualEvent("start-contextual");
    ASSERT_TRUE(waitUntil([] { return isAskedForHisAge() || isAskedForHisName(); }, 5));
  }
  static bool isAskedForHisAge() { return shows("ageGate_popup_title"); }
  static bool isAskedForHisName() { return shows("FTUE_EditName_Title"); }
};

class NamelessPlayerTest : public NamelessPlayer, public testing::WithParamInterface<const char*> {};

TEST_P(NamelessPlayerTest, IsAskedForHisAgeOnceAndForHisNameUntilHeHasOne) {
  Device::facts().language = GetParam();
  ASSERT_NO_FATAL_FAILURE(reachTheLesson());
  wait(1);
  savePictureIfAsked(format("tutorial/Age-{0}", GetParam()));
  // The back key must not get him past the question, as btn_OK is still needed right after it.
  pressBackKey();
  ASSERT_TRUE(press("btn_OK"));  // The slider still shows the age of a baby.
  ASSERT_TRUE(waitUntil([] { return shows("ageGate_invalidAge_popup_title"); }, 5));
  wait(1);
  savePictureIfAsked(format("tutorial/TooYoung-{0}", GetParam()));
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  EXPECT_TRUE(isAskedForHisAge());
  ASSERT_TRUE(playUntil(&isAskedForHisName, 20));

  // The age was accepted before the restart and has to survive it, so the lesson now begins with
  // the name.
  quit();
  ASSERT_NO_FATAL_FAILURE(reachTheLesson());
  EXPECT_FALSE(isAskedForHisAge());
}

// Two characters are enough for the name of a case, "en" for "en-US", and they leave out the
// hyphen, which test names don't allow.
INSTANTIATE_TEST_SUITE_P(Languages, NamelessPlayerTest, testing::Values("en-US", "de-DE"),
                         [](const auto& each) { return std::string(each.param, 2); });

// The map asks for the backend's switches as it opens, and the answer may come late.
TEST_F(NamelessPlayer, IsFreeWhenNamesAreSwitchedOffWhileHeIsAskedForHisAge) {
  ASSERT_NO_FATAL_FAILURE(reachTheLesson());
  backend.setFeature("editPlayerName", false);
  ASSERT_TRUE(waitFor(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus()));
  // The lesson has to stop playing without counting as completed.
  EXPECT_TRUE(playUntil([] { return !services().ftueController->IsSequencePlaying("FTUE_Name"); }, 20));
  EXPECT_FALSE(services().ftueController->IsSequenceCompleted("FTUE_Name")) << "it comes again";
}

}  // namespace
}  // namespace Tessarin
