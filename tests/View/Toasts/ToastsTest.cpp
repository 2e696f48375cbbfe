/*
 * Runs a queue of toasts through a controller and a loaded view, and judges it by the titles that
 * come up. The fixture writes down the title whenever the view enters its Opening state, so the
 * order in heard is the order of showing. Tests queue records with Add, let the queue run dry in
 * WatchAll and compare the words it hands back. The view has to be there before the first toast is
 * queued; the last test shows what happens otherwise.
 */
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/ScreenTest.h"
#include "View/Toasts/ToastController.h"
#include "View/Toasts/ToastView.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Label.h"

namespace Tessarin {
namespace {

using Type = ToastData::ToastType;

class ToastsTest : public ScreenTest {
 protected:
  ToastsTest() {
    // The label is read at the very moment of Opening, so the view must have filled in the title
    // before it changes its state.
    view.OnStateChanged.add(this, [this](View&, Aldoran::UI::ViewStateChangedInfo change) {
      if (change.NewState == Aldoran::UI::ViewState::Opening) heard.emplace_back(Part<Label>("Title").text());
    });
  }

  // It is heard by its title when it is shown.
  std::shared_ptr<ToastData> Add(ToastData toast) const {
    // The caller gets the same pointer that was queued and can hand it to CancelQueuedToast later.
    auto queued = std::make_shared<ToastData>(std::move(toast));
    toasts->AddToastToQueue(queued);
    return queued;
  }
  Words WatchAll() {
    // 500 frames must be enough for all that is queued, as the view has to be gone at the end.
    // Taking the words empties the list, so a second call tells only of what came since.
    frames(500);
    EXPECT_FALSE(view.IsVisible());
    return takeHeard();
  }
  template <class T>
  T& Part(const char* name) const {
    return *view.object().findChild(name)->find<T>();
  }

  // Both members are ready before the constructor's body runs, which attaches its listener to the
  // view.
  ToastView& view = load<ToastView>();
  std::shared_ptr<ToastController> toasts = std::make_shared<ToastController>(views, false);
};

// "shown" goes up at once because nothing else is there, so "urgent" with its priority of 1 can
// only pass those still waiting. Cancelling the same toast a second time must change nothing.
TEST_F(ToastsTest, TheMostUrgentComesNextAndEqualOnesKeepTheirOrder) {
  Add({.TitleLocKey = "shown"});
  Add({.TitleLocKey = "first"});
  const auto cancelled = Add({.TitleLocKey = "cancelled"});
  Add({.TitleLocKey = "urgent", .Priority = 1});
  Add({.TitleLocKey = "second"});
  toasts->CancelQueuedToast(cancelled);
  toasts->CancelQueuedToast(cancelled);
  EXPECT_EQ(WatchAll(), (Words{"shown", "urgent", "first", "second"}));
}

TEST_F(ToastsTest, OneThatFollowsAnotherIsOpenFromItsStart) {
  Add({.TitleLocKey = "first"});
  Add({.TitleLocKey = "second"});
  // Stops in the frame in which the second title is heard, or gives up after 200.
  for (int i = 0; i < 200 && heard.size() < 2; ++i) frames();
  EXPECT_EQ(view.GetState(), Aldoran::UI::ViewState::Opening);
}

TEST_F(ToastsTest, StaysForItsTimeOfTheGameAndKeepsNobodyFromPlaying) {
  Add({.TitleLocKey = "toast"});
  frames();
  EXPECT_EQ(UIInputUtils::GetBlockCount(), 0);
  frames(60);
  // While the game's time stands still, 100 frames must not use up the toast's time. It runs for
  // 61 frames before the stop and 10 after it, and is closed by then.
  Loop::timeScale = 0;
  frames(100);
  EXPECT_TRUE(view.IsOpen());
  Loop::timeScale = 1;
  frames(10);
  EXPECT_FALSE(view.IsOpen());
}

TEST_F(ToastsTest, APauseHoldsBackOnlyTheNextOnes) {
  Add({.TitleLocKey = "shown"});
  toasts->PauseQueue();
  Add({.TitleLocKey = "next"});
  // Resuming while a toast is up must not push the next one over it. The second pause then lasts
  // until both waiting toasts are let go, and "last" is accepted in the meantime.
  toasts->ResumeQueue();
  EXPECT_EQ(heard, Words{"shown"}) << "it is still there";
  toasts->PauseQueue();
  EXPECT_EQ(WatchAll(), Words{"shown"});
  Add({.TitleLocKey = "last"});
  EXPECT_EQ(WatchAll(), Words{});
  toasts->ResumeQueue();
  EXPECT_EQ(WatchAll(), (Words{"next", "last"}));
}

TEST_F(ToastsTest, WhileDisabledAllButTheShownOneAreDropped) {
  Add({.TitleLocKey = "shown"});
  Add({.TitleLocKey = "waiting"});
  // Disabling empties the queue of "waiting" and turns "meanwhile" away; enabling brings neither
  // back.
  toasts->RequestDisableFeature(Feature::Toaster);
  Add({.TitleLocKey = "meanwhile"});
  EXPECT_TRUE(view.IsOpen());
  toasts->RequestEnableFeature(Feature::Toaster);
  Add({.TitleLocKey = "afterwards"});
  EXPECT_EQ(WatchAll(), (Words{"shown", "afterwards"}));
}

TEST_F(ToastsTest, SquashingReplacesWaitingOnesOfTheSameTypeAndGroup) {
  // The flag turns squashing on. The fixture's controller has it off, so it is replaced before
  // anything is queued.
  toasts = std::make_shared<ToastController>(views, true);
  Add({.TitleLocKey = "shown", .GroupId = "a", .Type = Type::Error});
  Add({.TitleLocKey = "replaced", .GroupId = "a", .Type = Type::Error});
  Add({.TitleLocKey = "other group", .GroupId = "b", .Type = Type::Error});
  Add({.TitleLocKey = "other type", .GroupId = "a"});
  // This takes out "replaced" and joins at the end, behind "other type", instead of taking over
  // the freed place. The toast on the screen has the same type and group but is left alone.
  Add({.TitleLocKey = "newest", .GroupId = "a", .Type = Type::Error});
  EXPECT_TRUE(toasts->IsToastRedundantWithCurrentToast("a", Type::Error));
  EXPECT_FALSE(toasts->IsToastRedundantWithCurrentToast("b", Type::Error));
  EXPECT_EQ(WatchAll(), (Words{"shown", "other group", "other type", "newest"}));
  // The question is about the toast on the screen, so once the queue has run dry the answer for
  // the same pair turns to false.
  EXPECT_FALSE(toasts->IsToastRedundantWithCurrentToast("a", Type::Error));
}

TEST_F(ToastsTest, ATapClosesItAndLeadsWhereItPoints) {
  toasts->OnRequestedGoTo.add(this, [this](const GoToData& to) { heard.push_back("to " + to.focus); });
  Add({.TitleLocKey = "error", .Type = Type::Error});
  Add({.TitleLocKey = "objective", .Type = Type::DailyObjectiveCompleted});
  frames();
  // This tap comes one frame after the toast and must leave it open. Once the animation is done, a
  // press closes it.
  tap(Part<Label>("Title").object());
  finishAnimations();
  EXPECT_TRUE(view.IsOpen()) << "the tap was meant for what lies below";
  press("error");
  frames(30);
  press("objective");
  // Both toasts were pressed, but only the objective leads somewhere, so there is a single "to"
  // entry.
  EXPECT_EQ(heard, (Words{"error", "objective", "to DailyObjectives"}));
  EXPECT_FALSE(view.IsVisible());
}

// One of four fills a quarter of the bar, and five of five plays the completed sound instead of
// the progress one. A goal of 0 counts as no progress at all: no text, no bar and no sound.
TEST_F(ToastsTest, ShowsProgressOnlyWhenThereIsAGoal) {
  struct Case {
    std::optional<ToastData::ProgressData> progress;
    std::string text;
    float fill;
    Words sounds;
  };
  const Case cases[] = {
      {{{1, 4}}, "1/4", 0.25f, {"postEvent Toast_Progress on ToastView"}},
      {{{3, 0}}, "", 0, {}},
      {{{5, 5}}, "5/5", 1, {"postEvent Toast_Completed on ToastView"}},
      {{}, "", 0, {}},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.text);
    Audio::calls.clear();
    Add({.TitleLocKey = "toast", .Progress = each.progress});
    // The bar starts from 0 for each toast, also after the case that left it full.
    EXPECT_EQ(Part<Picture>("Fill").fillAmount(), 0);
    frames(20);
    EXPECT_EQ(Part<Label>("Progress").text(), each.text);
    EXPECT_EQ(Part<Picture>("Fill").shown(), !each.text.empty());
    EXPECT_EQ(Part<Picture>("Fill").fillAmount(), each.fill);
    EXPECT_EQ(Audio::calls, each.sounds);
    // Lets this toast run out, so that the next case's toast is shown at once instead of waiting.
    WatchAll();
  }
}

TEST_F(ToastsTest, ShowsTheValuesAndTheIconOfItsRecord) {
  Atlas atlas;
  reflect::fillFields(atlas, Json::parse(R"({"tag": "Icons", "sprites": {"Cup": {}}})"));
  sprites->AddAtlas(atlas);
  Add({.TitleLocKey = "with",
       .DescriptionLocKey = "timer_Days",
       .DescriptionLocParams = {7},
       .SpriteKey = "Cup"});
  Add({.TitleLocKey = "without"});
  const Picture& icon = Part<Picture>("Icon");
  EXPECT_TRUE(showsText("7d"));
  EXPECT_TRUE(icon.shown() && icon.sprite());
  EXPECT_EQ(icon.sprite(), sprites->GetSprite("Cup"));
  frames(20);
  press("with");
  // The following toast uses the same view but names no sprite, so the cup must not stay behind.
  EXPECT_FALSE(icon.shown());
}

using EarlyToastTest = ScreenTest;

// Built on ScreenTest itself, since ToastsTest would load the view first. The early toast is
// dropped with a message; if it stayed the current one, "later" would wait behind it.
TEST_F(EarlyToastTest, OneThatComesBeforeItsViewDoesNotBlockTheQueue) {
  const auto toasts = std::make_shared<ToastController>(views, false);
  log.expect("The toast \"early\" is dropped");
  toasts->AddToastToQueue(std::make_shared<ToastData>(ToastData{.TitleLocKey = "early"}));
  load<ToastView>();
  toasts->AddToastToQueue(std::make_shared<ToastData>(ToastData{.TitleLocKey = "later"}));
  EXPECT_TRUE(shows("later"));
}

}  // namespace
}  // namespace Tessarin
