/*
 * Plays the game from a test by searching the screen for something to press and putting simulated
 * finger 0 on it. The searches run inside waitUntil() and playUntil(), which call watchFrame()
 * before they check their condition. The longer ways, such as returnToTheMap() and seekAndTouch(),
 * are loops of search, touch and wait that look at the screen afresh in each round. Recording and
 * retrying are static state read by loop hooks, so they belong to the process rather than to one
 * test object.
 */
#include "playthroughs/PersonAtPlay.h"

#include <fmt/format.h>

#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Popups/Popup.h"
#include "View/Popups/PopupController.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "View/Tutorial/UISpotlightController.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "engine/audio/Speaker.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/ScrollView.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "playthroughs/ReadNumber.h"
#include "support/Pictures.h"

namespace Tessarin {

using player::RunningGame;
using player::Screen;

// With SOUND=1: build/sounds/IsWon…_Mission_Marsh_02.wav, and beside it the list of what sounds when.
static std::optional<Speaker> recording;
static const LoopHook hearFrame(LoopPlace::CleanUp, [] {
  if (recording) recording->update();
});

// With a finger of its own, beside whatever the test does.
static bool keepsTrying = false;
// Presses at frames 20, 40 and so on, and lifts one frame later. The lift comes before the search
// and doesn't depend on it, so a finger that went down comes up even when the button has vanished.
static const LoopHook tryAgain(LoopPlace::CleanUp, [] {
  constexpr int finger = 7, framesBetweenPresses = 20;
  if (!keepsTrying || !RunningGame::machine()) return;
  const int step = Loop::frameNumber() % framesBetweenPresses;
  if (step == 1) Input::touchUp(finger);
  const auto button =
      step == 0 && Pointers::enabled() ? Screen::findButton(Screen::wording("btn_Retry")) : std::nullopt;
  if (button) Input::touchDown(finger, *button);
});

PersonAtPlay::PersonAtPlay(backend::BackendSettings settings) : GameTest(std::move(settings)) {
  if (!readNumber("SOUND", 0)) return;
  std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
  // A parameterized test has a name like "FindsNoDeadEnd/3", whose slash would make a directory of
  // the first half.
  std::ranges::replace(name, '/', '_');
  recording.emplace("build/sounds/" + name + ".wav");
}

// These statics outlive the test object. Without the reset, the next test in the same process
// would go on recording, retrying or running uneven frames.
PersonAtPlay::~PersonAtPlay() {
  recording.reset();
  keepsTrying = false;
  RunningGame::unevenFrames.reset();
}

void PersonAtPlay::keepTrying() { keepsTrying = true; }

// ---- Time

void PersonAtPlay::setSeed(int seed) {
  // Two generators, so that the frames draw nothing from the luck of the game.
  Random::global() = Random(seed);
  RunningGame::unevenFrames = Random(seed);
}

PersonAtPlay::Result PersonAtPlay::waitUntil(const Condition& condition, double seconds) {
  // The comma runs watchFrame() first and returns only what the condition says. Without
  // "GameTest::" the method would call itself.
  return GameTest::waitUntil([&] { return watchFrame(), condition(); }, seconds);
}

PersonAtPlay::Result PersonAtPlay::playUntil(const Condition& condition, double seconds) {
  return GameTest::playUntil([&] { return watchFrame(), condition(); }, seconds);
}

void PersonAtPlay::wait(double seconds) {
  (void)waitUntil([] { return false; }, seconds);
}

// ---- Touches

void PersonAtPlay::touchAt(Vec2 point) {
  // One frame passes while the finger is down, and one after it is lifted, so the game has handled
  // both before the caller looks again.
  Input::touchDown(0, point);
  RunningGame::fastFrame(patience);
  Input::touchUp(0);
  RunningGame::fastFrame(patience);
}

void PersonAtPlay::swipe(Vec2 from, Vec2 to) {
  constexpr int framesOfASwipe = 6, framesToRest = 4;
  Input::touchDown(0, from);
  for (int step = 1; step <= framesOfASwipe; ++step) {
    RunningGame::fastFrame(patience);
    // From y = 600 to y = 300, step 3 of 6 is at 450. Without the cast, the integer division would
    // give 0 until the last step.
    Input::touchMove(0, lerp(from, to, static_cast<float>(step) / framesOfASwipe));
  }
  for (int rest = 0; rest < framesToRest; ++rest) RunningGame::fastFrame(patience);
  Input::touchUp(0);
}

PersonAtPlay::Result PersonAtPlay::touch(const Finder& find, double seconds) {
  constexpr int framesToAim = 3;  // What moves, or is about to be covered, isn't touched yet.
  const auto findPoint = [&] {
    const SceneObject* object = find();
    return object ? Screen::findTouchPoint(*object) : std::nullopt;
  };
  // A touch that doesn't succeed starts the aiming again, with the full time, so the whole call
  // can last longer than the given seconds.
  for (;;) {
    std::optional<Vec2> point;
    int frames = 0;
    const Result isThere = waitUntil(
        [&] {
          const std::optional<Vec2> seen = Pointers::enabled() ? findPoint() : std::nullopt;
          // The first sight of a point counts as 0, and three more frames at exactly the same
          // point bring it to 3. Any move, or a frame without a point, starts again at 0.
          frames = seen && seen == point ? frames + 1 : 0;
          point = seen;
          return frames >= framesToAim;
        },
        seconds);
    if (!isThere || tryToTouch(findPoint)) return isThere;
  }
}

const SceneObject* PersonAtPlay::findElement(std::string_view element) {
  // Several elements may carry the same name; those that can't be touched now are passed over.
  for (const auto* each : Scenes::findAll<TessarinUXInterfaceElement>())
    if (each->GetId() == element && Screen::findTouchPoint(each->object())) return &each->object();
  return nullptr;
}

PersonAtPlay::Result PersonAtPlay::touch(std::string_view element, double seconds) {
  Result isThere = touch([element] { return findElement(element); }, seconds);
  return isThere ? isThere : isThere << "; no " << element;
}

PersonAtPlay::Result PersonAtPlay::touchIcon(std::string_view icon, double seconds) {
  const auto findIcon = [icon] { return Screen::findIconButton(icon); };
  for (;;) {
    // Unlike touch(), this doesn't wait for the icon to stand still.
    Result isThere = waitUntil([&] { return Pointers::enabled() && findIcon(); }, seconds);
    if (!isThere) return isThere << "; no icon " << icon;
    if (tryToTouch(findIcon)) return isThere;
  }
}

PersonAtPlay::Result PersonAtPlay::seekAndTouch(const Finder& find) {
  constexpr int longEnough = 15;
  for (int swipes = 0; swipes < longEnough; ++swipes) {
    // A celebration may cover the screen late, when the answer took its time.
    if (const auto wayOn = Screen::findButton(Screen::wording("btn_Continue"))) {
      touchAt(*wayOn);
      wait(1);
    }
    // Searched anew after each swipe. An object that doesn't exist ends the search at once here,
    // whereas touch() would wait for it.
    const SceneObject* object = find();
    if (!object) return testing::AssertionFailure() << "there is no such thing";
    if (Screen::findTouchPoint(*object)) return touch(find);
    const auto* list = object->findAbove<ScrollView>();
    const Vec2 from = list ? list->viewport().screenRect().center() : Canvas::pixelSize() / 2;
    const Vec2 way = from - object->find<Rectangle>()->screenRect().center();
    // The finger moves as the object should, towards the middle of the list, but at most 35% of
    // the screen's height. On a screen 1000 pixels high, an object 900 away takes swipes of 350,
    // 350 and 200 if the content follows the finger exactly.
    const Vec2 to = from + way.normalized() * std::min(way.length(), Canvas::pixelSize().y * 0.35f);
    swipe(from, to);
    wait(0.5);
  }
  savePicture("OutOfView");
  return testing::AssertionFailure() << "no swipe brings it into view; the screen shows "
                                     << testing::PrintToString(Screen::texts());
}

// ---- The way back

bool PersonAtPlay::isBeingTaught() {
  return services().spotlightController->IsSpotlightActive() ||
         services().ftueController->IsFTUECallToActionShowing();
}

bool PersonAtPlay::isAtTheMap() {
  if (!RunningGame::hasReachedTheEnd() || !Pointers::enabled() || isBeingTaught()) return false;
  const auto* hub = Scenes::find<WorldMapCenterView>();
  const bool isCovered = services().popupController->GetCurrentPopup() || shows("ageGate_popup_title");
  // He can skip a conversation.
  return hub && hub->IsOpen() && !isCovered && !Screen::findButton(Screen::wording("btn_Skip"));
}

PersonAtPlay::Result PersonAtPlay::returnToTheMap(double seconds) {
  constexpr double secondsOfCalm = 2;  // What opens by itself, or goes on to teach him, has come by then.
  const double end = Loop::exactRealTime() + seconds;
  // Starts at now, so even a map that is already open has to stay so for two seconds before it
  // counts.
  double lastEvent = Loop::exactRealTime();
  const auto isCalm = [&] { return Loop::exactRealTime() - lastEvent >= secondsOfCalm; };
  const auto findBack = []() -> std::optional<Vec2> {
    if (!RunningGame::machine() || !Pointers::enabled() || isBeingTaught()) return std::nullopt;
    const auto back = Screen::findIconButton("arrow-left");
    return back ? back : Screen::findButton(Screen::wording("events_toMap"));
  };
  while (Loop::exactRealTime() < end) {
    if (isAtTheMap() || findBack()) {
      if (isCalm()) {
        if (isAtTheMap()) return testing::AssertionSuccess();
        // No frame has run since the check above, so findBack() still has a value when the map
        // isn't reached. A wait in between would end that certainty.
        touchAt(*findBack());
        lastEvent = Loop::exactRealTime();
      }
      wait(0.25);
    } else {
      (void)playUntil([&] { return isAtTheMap() || findBack(); }, 5);
      // Whatever has just happened may bring more, so the calm is measured from here.
      lastEvent = Loop::exactRealTime();
    }
  }
  // A wait of no time for what never comes gives a failed result, to which the reasons are added.
  Result isLost = waitUntil([] { return false; }, 0) << "; there is no way back to the map";
  if (!Pointers::enabled()) isLost << ", the input is blocked";
  for (const auto& lesson : services().ftueController->GetFTUEDatabase()->GetAllTemplates())
    if (services().ftueController->IsSequencePlaying(lesson->Sequence->GetId()))
      isLost << ", the lesson " << lesson->Sequence->GetId().view() << " goes on";
  if (services().ftueController->IsFTUECallToActionShowing()) isLost << ", a hand points somewhere";
  if (const auto* popup = services().popupController->GetCurrentPopup())
    isLost << ", " << popup->GetViewType().Name << " is open";
  return isLost;
}

bool PersonAtPlay::followALesson() {
  const auto isOver = [] { return !isBeingTaught() && !Screen::findButton(Screen::wording("btn_Skip")); };
  if (isOver()) return false;
  // At most 20 rounds of up to 10 + 1 seconds, 220 in all. The extra second lets the next step
  // appear before isOver() is asked again. The result tells only that a lesson was under way at
  // the call.
  for (int i = 0; i < 20 && !isOver(); ++i) {  // It pauses between its steps.
    (void)playUntil(isOver, 10);
    wait(1);
  }
  return true;
}

PersonAtPlay::Result PersonAtPlay::comeBackLater(double hours) {
  // Has to be read before the game quits, since tell() adds this sum to the time of the current
  // launch. The hours skipped below don't count as played.
  secondsBefore_ += Loop::exactRealTime();
  quit();
  backend.advanceClock(Duration::fromSeconds(hours * 3600));
  launch();
  return returnToTheMap();
}

// ---- What he knows

std::int32_t PersonAtPlay::balance(std::string_view currency) {
  return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), currency);
}

void PersonAtPlay::tell(const std::string& what) const {
  // 754 seconds are printed as 12.6 minutes. The flush keeps the line even if the process ends
  // abruptly afterwards.
  fmt::print("{:5.1f}  {}\n", (secondsBefore_ + Loop::exactRealTime()) / 60, what);
  std::fflush(stdout);
}

}  // namespace Tessarin
