/*
 * Checks the queue that decides which popup is on the screen, which ones wait, and in what order
 * they come. Show creates a named record and hands it to the queue; listeners turn the queue's
 * events into a short story, which Story() returns and clears, so that a test can compare a whole
 * sequence at once. Records wait in two lists, each of which can be paused. The tests also
 * interfere from inside the events: they show, cancel, close or dispose while a popup is closing.
 */
#include "View/Popups/PopupController.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "support/FakeTutorial.h"
#include "support/UITest.h"

namespace Tessarin {
namespace {

using enum PopupListType;
using Record = std::shared_ptr<PopupData>;

// The story: "+a" opened, "-a" closed, "<a" closed but coming back; "[0]" and "[1]" a list is empty.
class PopupControllerTest : public UITest {
 protected:
  PopupControllerTest() {
    queue->OnPopupOpened.add(&log, [this](const Record& data) { story += '+' + names[data] + ' '; });
    queue->OnPopupClosed.add(&log, [this](const Record& data) {
      // During this event the closing record is still the current one, but it counts as shown or
      // waiting only if it will come back.
      EXPECT_EQ(queue->GetCurrentPopup()->Data, data);
      EXPECT_EQ(queue->IsShownOrWaiting(*data), queue->WillComeBack(*data));
      story += (queue->WillComeBack(*data) ? '<' : '-') + names[data] + ' ';
    });
    queue->OnPopupListEmptied.add(&log,
                                  [this](PopupListType list) { story += list == General ? "[0] " : "[1] "; });
  }

  template <class T = FirstPopup, class Data = PopupData>
  Record Show(const std::string& name, int priority, PopupListType list = General) {
    const Record data = std::make_shared<Data>();
    data->Priority = priority;
    data->ListType = list;
    // The name must be stored before ShowPopup, which may open the popup at once and so call the
    // listener that looks it up.
    names[data] = name;
    queue->ShowPopup<T>(data);
    return data;
  }
  // Closing one popup brings up the next, so this runs until nothing is shown. Records in a paused
  // list stay there.
  void CloseAll() const {
    while (Popup* popup = queue->GetCurrentPopup()) popup->RequestClose();
  }
  // Once, when the next popup closes.
  void AtClosing(const std::function<void()>& action) {
    queue->OnPopupClosed.add(&first, [this, action](const Record&) {
      // Removed before the action runs, because the action may close popups itself and would
      // otherwise be called again.
      queue->OnPopupClosed.remove(&first);
      action();
    });
  }
  std::string Story() { return std::exchange(story, {}); }

  // This view lies on the persistent UI and outlives the session; the second goes with the
  // session's UI, hence the Ref.
  FirstPopup& first = Add<FirstPopup>(*persistentUI, kAnimated);
  Ref<SecondPopup> second = &Add<SecondPopup>();
  std::shared_ptr<PopupController> queue = std::make_shared<PopupController>(sessionUI, persistentUI);
  std::map<Record, std::string> names;
  std::string story;
};

TEST_F(PopupControllerTest, AViewGetsItsRecordAndTheAssetLoader) {
  const auto loader = std::make_shared<AssetLoaderController>(nullptr);
  queue->SetAssetDataLoader(loader.get());
  Args given;
  first.atOpening = [&](const Args& args) { given = args; };
  const Record data = Show<FirstPopup, FTUEPopupData>("a", 0);
  EXPECT_EQ(given.Get<std::shared_ptr<FTUEPopupData>>(0), data);
  EXPECT_EQ(given.Get<AssetLoaderController*>(1), loader.get());
}

TEST_F(PopupControllerTest, EqualsWaitInOrderAndAMoreUrgentOnePushesBack) {
  const Record seven = Show("7", 7);
  Show("5a", 5);
  Show<SecondPopup>("5b", 5);
  Show<SecondPopup>("9a", 9);
  Show("9b", 9);
  // 9a pushes 7 back, and 9b waits behind its equal. Afterwards 9b comes first, then 7 again, then
  // the two fives in the order they were shown.
  EXPECT_EQ(Story(), "+7 <7 +9a ");
  EXPECT_FALSE(first.IsVisible());
  EXPECT_TRUE(queue->IsShownOrWaiting(*seven));
  CloseAll();
  EXPECT_EQ(Story(), "-9a +9b -9b +7 -7 +5a -5a +5b -5b [0] ");
  EXPECT_FALSE(queue->IsShownOrWaiting(*seven));
}

TEST_F(PopupControllerTest, TheMostUrgentHeadOfTheListsIsNextAndOfEqualsTheGeneralOne) {
  Show("top", 99);
  Show("map1", 1, ReturnToWorldMap);
  Show("general1", 1);
  Show("map50", 50, ReturnToWorldMap);
  CloseAll();
  // map50 overtakes map1 within their list and wins against general1 by 50 to 1. Then general1 and
  // map1 are equal, and the general list goes first.
  EXPECT_EQ(Story(), "+top -top +map50 -map50 +general1 -general1 [0] +map1 -map1 [1] ");
}

TEST_F(PopupControllerTest, APausedListKeepsItsPopupsAndMayBePausedAgainWhenItRunsEmpty) {
  queue->OnPopupListEmptied.add(&first, [this](PopupListType list) {
    if (list == ReturnToWorldMap) queue->PauseWaitingList(list);
  });
  // Resuming an empty list reports it as empty, and the listener above pauses it again at once. So
  // a and c wait despite their priority of 50, and b is shown.
  queue->ResumeWaitingList(ReturnToWorldMap);
  Show("a", 50, ReturnToWorldMap);
  Show("b", 0);
  Show("c", 50, ReturnToWorldMap);
  CloseAll();
  EXPECT_EQ(Story(), "[1] +b -b [0] ");
  queue->ResumeWaitingList(ReturnToWorldMap);
  CloseAll();
  EXPECT_EQ(Story(), "+a -a +c -c [1] ");
}

TEST_F(PopupControllerTest, APopupOfTheTutorialComesBackOnlyAfterIt) {
  FakeTutorial tutorial;
  tutorial.isFinished = false;
  const auto interrupt = [this] {
    Show<FirstPopup, FTUEPopupData>("dino", 50);
    Show("error", 100);
    CloseAll();
    return Story();
  };
  // Without a tutorial, the error at 100 pushes dino at 50 back, and dino returns. While a
  // tutorial is running, dino is closed once and isn't shown again; when it has finished, the
  // first order applies again.
  const std::string comesBack = "+dino <dino +error -error +dino -dino [0] ";
  EXPECT_EQ(interrupt(), comesBack);
  queue->SetFTUEController(&tutorial);
  EXPECT_EQ(interrupt(), "+dino -dino +error -error [0] ");
  tutorial.isFinished = true;
  EXPECT_EQ(interrupt(), comesBack);
}

TEST_F(PopupControllerTest, CancelsTheShownOneWithAnEventAndAWaitingOneWithout) {
  const Record a = Show("a", 0), b = Show("b", 0);
  Show("c", 0);
  EXPECT_TRUE(queue->TryToCancelPopup(b));
  EXPECT_FALSE(queue->TryToCancelPopup(b));
  EXPECT_FALSE(queue->TryToCancelPopup(nullptr));
  EXPECT_TRUE(queue->TryToCancelPopup(a));
  // b was waiting, so its cancelling leaves no trace in the story; a was shown, so it closes with
  // an event and c follows.
  EXPECT_EQ(Story(), "+a -a +c ");
}

TEST_F(PopupControllerTest, WhatAListenerShowsDuringAClosingWaitsForItsEnd) {
  Show("a", 0);
  AtClosing([this] {
    Show("urgent", 9);
    // This request comes while a is still closing. It must neither close a twice nor hit the
    // urgent popup, which opens afterwards.
    first.RequestClose();
  });
  CloseAll();
  EXPECT_EQ(Story(), "+a -a +urgent -urgent [0] ");
}

TEST_F(PopupControllerTest, OneThatIsCancelledWhileItMakesWayStaysAway) {
  const Record a = Show("a", 0);
  // a has already been announced as coming back when it is cancelled, so the story keeps "<a" but
  // has no second "+a".
  AtClosing([&] { EXPECT_TRUE(queue->TryToCancelPopup(a)); });
  Show("b", 1);
  CloseAll();
  EXPECT_EQ(Story(), "+a <a +b -b [0] ");
}

TEST_F(PopupControllerTest, OneThatCannotOpenIsDroppedAndHoldsNobodyUp) {
  // No view of this type is ever added, so the record is dropped and a, which had made way for it,
  // returns.
  struct MissingPopup : Popup {};
  Show<SecondPopup>("a", 0);
  const Record missing = Show<MissingPopup>("missing", 1, ReturnToWorldMap);
  EXPECT_EQ(Story(), "+a <a [0] [1] +a ");
  EXPECT_FALSE(queue->IsShownOrWaiting(*missing));

  log.expect("no picture");
  // A view that throws while opening loses its record without an event; b takes its turn.
  first.atOpening = [](const Args&) { throw StateError("no picture"); };
  Show("broken", 0);
  Show<SecondPopup>("b", 0);
  CloseAll();
  EXPECT_EQ(Story(), "-a +b -b [0] ");
}

TEST_F(PopupControllerTest, GoesOnWhenTheShownViewWasUnloaded) {
  const Record a = Show<SecondPopup>("a", 5);
  sessionUI->Unload();
  frames();
  // The view went away without closing, so there is no "-a", but the queue must notice it, or b
  // would never come up.
  EXPECT_FALSE(queue->IsShownOrWaiting(*a));
  Show("b", 0);
  EXPECT_EQ(Story(), "+a +b ");
}

TEST_F(PopupControllerTest, TheNextRecordOnTheSameViewComesUpWhole) {
  // The close request comes right after the opening, a few frames into it, or long after it.
  for (const int framesShown : {0, 3, 20}) {
    Show("a", 0);
    const Record b = Show("b", 0);
    frames(framesShown);
    first.RequestClose();
    // The view is changing from a to b here. The key is taken but closes nothing, and input is
    // blocked.
    frames(3);
    EXPECT_GT(UIInputUtils::GetBlockCount(), 0);
    EXPECT_TRUE(first.BackRequested(false)) << "the key isn't for the screen behind it either";
    EXPECT_TRUE(first.IsVisible());
    frames(15);
    EXPECT_EQ(first.GetState(), ViewState::Opened);
    EXPECT_TRUE(first.IsVisible());
    EXPECT_EQ(first.Data, b);
    EXPECT_FALSE(first.BackRequested(true));
    EXPECT_TRUE(first.BackRequested(false));
    EXPECT_FALSE(first.IsVisible());
    EXPECT_EQ(UIInputUtils::GetBlockCount(), 0);
    EXPECT_EQ(Story(), "+a -a +b -b [0] ");
  }
}

TEST_F(PopupControllerTest, ADisposedQueueLeavesNothingOnPersistentPopups) {
  const Record a = Show("a", 0), b = Show("b", 0);
  frames(3);
  queue->Dispose();
  // After Dispose, showing and resuming have no effect, and a's end isn't announced.
  const Record late = Show("late", 9);
  queue->ResumeWaitingList(General);
  EXPECT_EQ(Story(), "+a ");
  for (const Record& data : {a, b, late}) EXPECT_FALSE(queue->IsShownOrWaiting(*data));
  EXPECT_FALSE(first.IsVisible());
  EXPECT_FALSE(first.Data);
  // The view lives on without this queue, so no record, listener or input block of it may remain
  // there.
  EXPECT_EQ(first.OnCloseRequested.size(), 0);
  EXPECT_EQ(UIInputUtils::GetBlockCount(), 0);
}

TEST_F(PopupControllerTest, AListenerMayEndTheSession) {
  Show("a", 0);
  // The queue is disposed in the middle of making room for b, which then must not open.
  AtClosing([this] { std::exchange(queue, nullptr)->Dispose(); });
  Show("b", 1);
  EXPECT_EQ(Story(), "+a <a ");
  EXPECT_FALSE(first.IsVisible());
}

}  // namespace
}  // namespace Tessarin
