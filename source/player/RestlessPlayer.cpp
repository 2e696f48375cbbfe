#include "player/RestlessPlayer.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Control.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "player/Screen.h"

namespace player {

using namespace engine;

constexpr int finger = 0;

void RestlessPlayer::act() {
  if (framesLeft_ > 0) {
    const float way = 1 - static_cast<float>(--framesLeft_) / static_cast<float>(framesOfTouch_);
    Input::touchMove(finger, from_ + (to_ - from_) * way);
    if (framesLeft_ == 0) Input::touchUp(finger);
    return;
  }
  const double now = Loop::exactRealTime();
  if (now < next_) return;
  next_ = now + 0.1 + 1.2 * random_.fraction();
  begin();
}

// A finger that stays would keep all others from the screen.
void RestlessPlayer::lift() {
  if (std::exchange(framesLeft_, 0) > 0) Input::touchUp(finger);
}

// Mostly buttons, because a touch beside them seldom does anything.
void RestlessPlayer::begin() {
  const double choice = random_.fraction();
  const std::vector<Vec2> buttons = Screen::findWidgets<Control>();
  if (choice < 0.78 && !buttons.empty())
    return touch(buttons[static_cast<std::size_t>(random_.intIn(0, static_cast<int>(buttons.size())))]);
  if (choice < 0.86) return touch(anywhere());
  if (choice < 0.93) return swipe();
  if (choice < 0.995) {
    onPress("the back key");
    Input::keyDown(Key::Escape);
    Input::keyUp(Key::Escape);
    return;
  }
  putAway();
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

void RestlessPlayer::putAway() {
  const double seconds = random_.fraction() < 0.7 ? 40 : 90'000.0 * random_.fraction();
  onPress(format("the phone away for {0} seconds", toInt(static_cast<float>(seconds))));
  Device::notify(DeviceNotice::Paused);
  Clock::advance(Duration::fromSeconds(seconds));
  Device::notify(DeviceNotice::Resumed);
}

}  // namespace player
