#include "player/RestlessPlayer.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "player/Screen.h"

namespace player {

using namespace engine;

constexpr int finger = 0;

template <class List>
static const auto& anyOf(const List& list, Random& random) {
  return list[static_cast<std::size_t>(random.intIn(0, static_cast<int>(list.size())))];
}

void RestlessPlayer::act() {
  takeUpAgain();
  if (framesLeft_ > 0) {
    const float way = 1 - static_cast<float>(--framesLeft_) / static_cast<float>(framesOfTouch_);
    Input::touchMove(finger, from_ + (to_ - from_) * way);
    if (framesLeft_ == 0) Input::touchUp(finger);
    return;
  }
  rest_ -= Loop::unscaledDelta();
  if (rest_ > 0) return;
  rest_ = 0.1 + 1.2 * random_.fraction();
  begin();
}

// Lifts the finger, because a finger that stays down would block all others.
void RestlessPlayer::lift() {
  takeUpAgain();
  if (std::exchange(framesLeft_, 0) > 0) Input::touchUp(finger);
}

// Chooses buttons most of the time, because a touch beside them rarely does anything.
void RestlessPlayer::begin() {
  const double choice = random_.fraction();
  const std::vector<Vec2> buttons = Screen::findWidgets<Control>();
  if (choice < 0.78 && !buttons.empty()) return touch(choose(buttons));
  if (choice < 0.84) return touch(anywhere());
  if (choice < 0.88) return swipe();
  if (choice < 0.92) return type();
  if (choice < 0.99) {
    onPress("the back key");
    Input::keyDown(Key::Escape);
    Input::keyUp(Key::Escape);
    return;
  }
  choice < 0.995 ? followLink() : putAway();
}

// Returns the names of the objects at a point. Entries of a list have the same names, so a long list counts
// as a single button.
static std::string namesAt(Vec2 point) {
  std::string names;
  const std::vector<SceneObject*> hits = Pointers::hitTest(point);
  for (const SceneObject* each = hits.empty() ? nullptr : hits.front(); each; each = each->parent())
    names += each->name() + '/';
  return names;
}

Vec2 RestlessPlayer::choose(const std::vector<Vec2>& buttons) {
  constexpr int glances = 3;
  std::optional<std::pair<int, Vec2>> best;
  for (int glance = 0; glance < glances; ++glance) {
    const Vec2 button = anyOf(buttons, random_);
    const int times = timesPressed_[namesAt(button)];
    if (!best || times < best->first) best = {times, button};
  }
  ++timesPressed_[namesAt(best->second)];
  return best->second;
}

Vec2 RestlessPlayer::anywhere() {
  return scaled(Canvas::pixelSize(), {random_.floatIn(0, 1), random_.floatIn(0, 1)});
}

void RestlessPlayer::touch(Vec2 point) {
  onPress(format("the screen at {0}, {1}", toInt(point.x), toInt(point.y)));
  from_ = to_ = point;
  framesLeft_ = framesOfTouch_ = random_.fraction() < 0.1 ? 30 : 2;
  Input::touchDown(finger, point);
}

void RestlessPlayer::swipe() {
  touch(anywhere());
  to_ = anywhere();
  framesLeft_ = framesOfTouch_ = random_.intIn(5, 25);
}

// Only a text field that was touched accepts typing.
void RestlessPlayer::type() {
  static constexpr std::u32string_view keys = U"aR7 _-.#<\"ßж日🦖\b\b\n";
  onPress("keys of the keyboard");
  for (int count = random_.intIn(1, 12); count > 0; --count) Input::type({&anyOf(keys, random_), 1});
}

void RestlessPlayer::followLink() {
  if (links.empty()) return;
  const std::string& link = anyOf(links, random_);
  onPress("the link " + link);
  phone<Attribution>().openLink(link);
}

void RestlessPlayer::putAway() {
  const double choice = random_.fraction();
  const double longest = choice < 0.5 ? 60 : choice < 0.75 ? 24 * 3600 : 10 * 24 * 3600;
  const double seconds = longest * random_.fraction();
  onPress(format("the phone away for {0} seconds", toInt(static_cast<float>(seconds))));
  Device::notify(DeviceNotice::Paused);
  secondsAway_ = seconds;
}

// Runs one frame after the phone was put away, so that the game sees the pause before the clock jumps.
void RestlessPlayer::takeUpAgain() {
  if (secondsAway_ == 0) return;
  Clock::advance(Duration::fromSeconds(std::exchange(secondsAway_, 0)));
  Device::notify(DeviceNotice::Resumed);
}

}  // namespace player
