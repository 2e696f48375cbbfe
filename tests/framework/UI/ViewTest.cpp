/*
 * Checks the life of a view: its steps and states, its subscriptions to events and the analytics
 * it sends. The first group compares a running story of steps and state changes after each
 * request. The listening group fires an event at chosen moments and counts how often the view
 * hears it. The analytics group records what is dispatched while views open, update and close or a
 * button is tapped.
 */
#include "framework/UI/View.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/UI/Analytics/ButtonAnalyticsDispatcher.h"
#include "framework/UI/Analytics/Events.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "support/AnalyticsRecorder.h"
#include "support/Touches.h"
#include "support/UITest.h"

namespace Tessarin {

// Lets a test put its own code into the opening and closing of a view. Listen is made public so
// that the test can subscribe on the view's behalf.
struct ListeningView : TessarinView {
  using Aldoran::UI::Subscriber::Listen;
  std::function<void()> atOpening, atStartOfClosing;

  // Called without a check, so atOpening must be set before Open. An empty std::function would
  // throw here.
  void PrepareOpening(const Args&) override { atOpening(); }
  void OnStartClosing() override {
    if (atStartOfClosing) atStartOfClosing();
  }
  // Never finishes by itself. The function runs when the coroutine is destroyed and its local
  // guard goes with it, which gives a test a foothold in the middle of the view's destruction.
  Task<> CallWhenEnded(std::function<void()> function) {
    const OnExit call{std::move(function)};
    while (true) co_await nextFrame();
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ListeningView, Tessarin::TessarinView>;

namespace Tessarin {
namespace {

using Aldoran::UI::ActivationMode;
using Aldoran::UI::ViewStateChangedInfo;

class ViewTest : public UITest {
 protected:
  ViewTest() {
    // Discards the steps recorded while the view was being set up.
    view.Story();
    // State changes go into the same story as the steps, so the tests can check the order between
    // the two.
    view.OnStateChanged.add(&view, [this](View&, ViewStateChangedInfo info) {
      // Indexed by the value of the state, so the names must keep the order of the enum.
      constexpr const char* names[] = {"Unknown", "Closed", "Opening", "Opened", "Closing"};
      view.story += std::string(names[static_cast<int>(info.NewState)]) + ' ';
    });
  }

  DiaryView& view = Add<DiaryView>();
};

TEST_F(ViewTest, GoesThroughItsStepsInOrder) {
  EXPECT_EQ(view.GetPreviousState(), ViewState::Unknown);
  EXPECT_TRUE(view.Open());
  EXPECT_EQ(view.Story(), "prepare update startOpening+ Opening ");
  frames();
  EXPECT_EQ(view.Story(), "endOpening+ Opened ");
  // Opening a view that is already open updates it without going through the states again.
  EXPECT_TRUE(view.Open());
  EXPECT_EQ(view.Story(), "update+ ");

  view.Close();
  // The second request adds nothing to the story.
  view.Close();
  EXPECT_EQ(view.Story(), "Closing startClosing+ ");
  frames();
  EXPECT_EQ(view.Story(), "endClosing Closed ");

  // The immediate forms skip the preparation, the update and the states in between.
  view.OpenImmediate();
  view.CloseImmediate();
  EXPECT_EQ(view.Story(), "startOpening endOpening+ Opened startClosing+ endClosing Closed ");
}

TEST_F(ViewTest, TheOppositeRequestAbandonsWhatIsUnderWay) {
  view.Open();
  view.Story();
  view.Close();
  // The opening interrupts the closing, so endClosing is absent. The first opening, abandoned
  // earlier, must not add a second endOpening.
  view.Open();
  frames(3);
  EXPECT_EQ(view.Story(), "Closing startClosing+ prepare+ update+ startOpening+ Opening endOpening+ Opened ");
}

// One that is switched off but counts as open can never be shown again.
TEST_F(ViewTest, EndsClosedWhenItsClosingGoesOnPastAnImmediateOpening) {
  view.Open();
  view.Close();
  view.OpenImmediate();
  frames(2);
  EXPECT_EQ(view.GetState(), ViewState::Closed);
  view.Open();
  EXPECT_TRUE(view.IsVisible());
}

TEST_F(ViewTest, TheLastStepOfAnOpeningMayCloseIt) {
  // The view closes itself before its opening is complete, so Opened is not announced.
  view.atEndOfOpening = [this] { view.Close(); };
  view.Open();
  view.Story();
  frames(3);
  EXPECT_EQ(view.Story(), "endOpening+ Closing startClosing+ endClosing Closed ");
}

TEST_F(ViewTest, ARefusalChangesNothing) {
  view.refuses = true;
  EXPECT_EQ(sessionUI->ShowView<DiaryView>(), nullptr);
  EXPECT_EQ(view.Story(), "");
}

TEST_F(ViewTest, IsVisibleWithObjectCanvasAndSomeAlpha) {
  EXPECT_FALSE(view.IsVisible());
  view.SetActive(true, ActivationMode::Canvas);
  EXPECT_TRUE(view.IsVisible());
  // In this mode the canvas alone is switched, and the object stays active.
  view.SetActive(false, ActivationMode::Canvas);
  EXPECT_TRUE(view.object().active());
  EXPECT_FALSE(view.IsVisible());
  view.Open();
  EXPECT_TRUE(view.IsVisible());
  view.GetCanvasGroup()->alpha = 0;
  EXPECT_FALSE(view.IsVisible());
}

class ListeningViewTest : public UITest {
 protected:
  ListeningViewTest() {
    // Subscribes anew with each prepared opening, because closing ends the subscriptions.
    view.atOpening = [this] { view.Listen(news, [this] { ++heard; }); };
  }
  // Fires the event once and returns how many times the view heard it, so 2 would mean a doubled
  // subscription.
  int Tell() {
    heard = 0;
    news();
    return heard;
  }

  Event<> news;
  int heard = 0;
  ListeningView& view = Add<ListeningView>(kAnimated);
};

TEST_F(ListeningViewTest, HearsAnEventOnceInEachVisitAndNeverBetweenThem) {
  int heardAtStartOfClosing = 0;
  // The view still listens while OnStartClosing runs, and no longer once Close has returned, even
  // though its state is still Closing.
  view.atStartOfClosing = [&] { heardAtStartOfClosing = Tell(); };
  for (int visit = 0; visit < 2; ++visit) {
    view.Open();
    EXPECT_EQ(Tell(), 1);
    view.Close();
    EXPECT_EQ(heardAtStartOfClosing, 1);
    ASSERT_EQ(view.GetState(), ViewState::Closing);
    EXPECT_EQ(Tell(), 0);
    view.atOpening();  // A late answer may make a view subscribe that is closed already.
  }
  // An immediate opening skips PrepareOpening and thus subscribes to nothing. Hearing 0 also shows
  // that the late subscription above was not kept.
  view.OpenImmediate();
  EXPECT_EQ(Tell(), 0);
}

TEST_F(ListeningViewTest, ClosesItselfInACallback) {
  view.atOpening = [this] {
    // Close removes this subscription while its callback is running. The captured text must
    // outlive that, or the comparison after it would read freed memory.
    view.Listen(news, [this, text = Text("still there")] {
      view.Close();
      EXPECT_EQ(text, "still there");
      ++heard;
    });
    view.Listen(news, [this] { ++heard; });
  };
  view.Open();
  // The second listener is cut off during the same firing, so the count is 1 and not 2.
  EXPECT_EQ(Tell(), 1);
  EXPECT_EQ(news.size(), 0u);
}

// Such as a screen of rewards that shows the next ones.
TEST_F(ListeningViewTest, StaysOpenAndListensWhenItsClosingOpensItAgain) {
  view.atStartOfClosing = [this] { view.Open(); };
  view.Open();
  view.Close();
  // Enough frames for a closing left running to do its damage, if the reopening had not ended it.
  frames(60);
  EXPECT_EQ(view.GetState(), ViewState::Opened);
  EXPECT_EQ(Tell(), 1);
}

TEST_F(ListeningViewTest, HearsNothingOnceItIsBeingDestroyed) {
  view.Open();
  // Starts at -1 so that a callback that did not run cannot pass for one that heard nothing.
  int heardAtTheEnd = -1;
  forget(view.CallWhenEnded([&] { heardAtTheEnd = Tell(); }));
  view.object().destroy();
  frames();
  // The subscriptions are gone before the view's coroutines are taken down, so code run by their
  // destruction is not called back.
  EXPECT_EQ(heardAtTheEnd, 0);
  EXPECT_EQ(Tell(), 0);
}

class ViewAnalyticsTest : public UITest {
 protected:
  ViewAnalyticsTest() { sessionUI->GetViewController()->SetAnalyticsDispatcher(list); }
  std::shared_ptr<AnalyticsRecorder> list = std::make_shared<AnalyticsRecorder>();
};

TEST_F(ViewAnalyticsTest, DisplayEventsCarryTheFirstContextOfTheirOwnCall) {
  auto& view = Add<DiaryView>(R"("_sendUpdateDisplayAnalytics": true)");
  // Of the mixed arguments the first ViewContext is used, and the second leaves no trace in the
  // event.
  view.Open(Args(nullptr, 7, ViewContext{"map", "7", "popup"}, ViewContext{"other"}));
  view.Open(Args(ViewContext{.ContextId = "8"}));
  // Closing has no arguments, so its event has empty fields and not the context left by the
  // update.
  view.Close();
  const auto event = [](const std::string& action, const std::string& source, const std::string& id,
                        const std::string& type) {
    return R"(aldoran_menu_display {"action":")" + action + R"(","menu_source":")" + source +
           R"(","menu_name":"DiaryView","context_id":")" + id + R"(","context_type":")" + type + "\"}";
  };
  EXPECT_EQ(list->events, (std::vector{event("open", "map", "7", "popup"), event("update", "", "8", ""),
                                       event("close", "", "", "")}));
}

TEST_F(ViewAnalyticsTest, AButtonReportsUnderItsViewAndObject) {
  // Display events are off for this view, so the tap is the single entry although Open is called
  // twice.
  auto& view = Add<FirstScreen>(R"("_sendOpenCloseAnalytics": false)");
  SceneObject& button = *view.object().findChild("Button");
  button.add<Aldoran::UI::Analytics::ButtonAnalyticsDispatcher>();
  view.Open();
  view.Open();
  tap(button);
  EXPECT_EQ(
      list->events,
      std::vector<std::string>{
          R"(aldoran_button_interaction {"button_name":"Button","menu_name":"FirstScreen","target":""})"});
}

TEST_F(ViewAnalyticsTest, TheBehavioursSwitchSilencesAllViews) {
  auto& view = Add<FirstScreen>();
  // The replacement behaviour has nothing authored, and with its defaults the controller sends no
  // event even for a view that would report its opening.
  sessionUI->GetViewController()->SetViewBehaviour(
      &SceneObject::create("Quiet").add<ViewControllerBehaviour>());
  view.Open();
  EXPECT_TRUE(list->events.empty());
}

}  // namespace
}  // namespace Tessarin
