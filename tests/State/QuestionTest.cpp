/*
 * Checks the yes-or-no popup behind AskAsync and the retry loop of RepeatUntilDoneAsync within a
 * running session. A question ends in one of two ways: it completes with true or false once the
 * player answers or the popup is closed, or it is cancelled by a stop or by the end of the
 * session. The tests therefore look at the status of the task before its result. Several questions
 * may be open at once, and they are shown one after another.
 */
#include "State/Question.h"

#include "Data/Popups/InformationPopupData.h"
#include "State/StartUp/RetryPopup.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "engine/input/Input.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

class QuestionTest : public SessionTest {
 protected:
  static PopupController& popups() { return *services().popupController; }
  // A default stop_token has no stop state, so a question asked without one can't be stopped by
  // its caller.
  static Task<bool> askToLogOut(std::stop_token stop = {}) {
    return AskAsync(&popups(), {"logout_popup_title", "logout_popup_desc", "btn_Logout", "btn_Cancel"},
                    std::move(stop));
  }
  template <class T>
  TaskStatus endOf(const Task<T>& task) {
    EXPECT_TRUE(waitFor(task));
    return task.status();
  }
};

TEST_F(QuestionTest, EachPopupHasItsOwnAnswer) {
  const Task<bool> first = askToLogOut(), second = askToLogOut();
  // Both questions have the same buttons, so the press must reach the one on the screen and leave
  // the other unanswered.
  ASSERT_TRUE(press("btn_Logout"));
  wait(2);
  EXPECT_TRUE(first.result());
  EXPECT_FALSE(second.done());

  ASSERT_TRUE(press("btn_Cancel"));
  wait(2);
  EXPECT_FALSE(second.result());
  EXPECT_EQ(popups().GetCurrentPopup(), nullptr);
}

TEST_F(QuestionTest, TheBackKeyCancels) {
  const Task<bool> answer = askToLogOut();
  wait(2);
  Input::keyDown(Key::Escape);
  ASSERT_EQ(endOf(answer), TaskStatus::Completed);
  EXPECT_FALSE(answer.result());
}

TEST_F(QuestionTest, MakingWayIsNoAnswerButAnyOtherCloseDeclines) {
  const Task<bool> answer = askToLogOut();
  const auto urgent = std::make_shared<InformationPopupData>();
  // This priority brings the popup in front of the question that is already shown.
  urgent->Priority = 100;
  urgent->TitleLocalizationKey = "server_generic_error_title";
  urgent->DescriptionLocalizationKey = "server_generic_error_desc";
  popups().ShowPopup<InformationPopup>(urgent);
  wait(2);
  popups().TryToCancelPopup(urgent);
  wait(2);
  EXPECT_FALSE(answer.done());
  EXPECT_TRUE(shows("logout_popup_desc"));

  // No button is pressed here, yet the task completes with false and is not cancelled.
  popups().GetCurrentPopup()->RequestClose();
  ASSERT_EQ(endOf(answer), TaskStatus::Completed);
  EXPECT_FALSE(answer.result());
}

TEST_F(QuestionTest, AStopTakesShownAndWaitingPopupsAwayAtOnce) {
  std::stop_source stop;
  const Task<bool> shown = askToLogOut(stop.get_token()), waiting = askToLogOut(stop.get_token());
  stop.request_stop();
  // No wait comes between the stop and this check, so the shown popup must not be followed by the
  // waiting one.
  EXPECT_EQ(popups().GetCurrentPopup(), nullptr);
  EXPECT_EQ(endOf(shown), TaskStatus::Cancelled);
  EXPECT_EQ(endOf(waiting), TaskStatus::Cancelled);
}

TEST_F(QuestionTest, TheEndOfTheSessionCancels) {
  const Task<bool> shown = askToLogOut(), waiting = askToLogOut();
  forget(forceReboot());
  EXPECT_EQ(endOf(shown), TaskStatus::Cancelled);
  EXPECT_EQ(endOf(waiting), TaskStatus::Cancelled);
  EXPECT_TRUE(playToTheEnd());
  EXPECT_FALSE(shows("logout_popup_desc"));
}

// Goes through the possible outcomes in turn: try 1 returns false, try 2 throws and try 3 returns
// true.
Task<bool> succeedAtThirdTry(int number) {
  if (number == 2) throw IoError("the second try fails in another way");
  co_return number == 3;
}

TEST_F(QuestionTest, AFailedStepIsRepeatedAtEachPressAndNotOtherwise) {
  log.expect("the second try fails in another way");
  int tries = 0;
  const Task<> done = RepeatUntilDoneAsync(&popups(), [&] { return succeedAtThirdTry(++tries); });
  for (const int expected : {1, 2}) {
    // The wait would reveal a step that repeats by itself: the count must still be 1, and in the
    // next round 2, until btn_Retry is pressed.
    wait(10);
    EXPECT_EQ(tries, expected);
    EXPECT_TRUE(asksToRetry());
    ASSERT_TRUE(press("btn_Retry"));
  }
  EXPECT_EQ(endOf(done), TaskStatus::Completed);
  EXPECT_EQ(tries, 3);
}

}  // namespace
}  // namespace Tessarin
