#pragma once
#include "engine/maths/Curve.h"
#include "engine/tweens/Ease.h"

namespace engine {

// A handle to a value that changes over game time. The functions of Tweens.h start one:
//
//   _rise = tweenLocalPosition(transform(), {0, 100, 0}, 0.5f).ease(Ease::OutSine).onCompleted([this] { Hide(); });
//   …
//   _rise.kill();
//
// It runs whether or not somebody keeps a handle; all copies of a handle are one tween, and an empty handle bears
// every call. It reads its start value when it begins, after its delay. When its target is gone it ends without
// a call, so callbacks may capture the target and what lives as long. Switching the target off doesn't stop it.
class Tween {
 public:
  using Callback = std::function<void()>;
  // Puts the value at a fraction of the way. A curve may ask for less than 0 or more than 1.
  using Apply = std::function<void(float)>;

  Tween() = default;
  // For new kinds of tweens: `begin` reads the start value.
  static Tween start(const Tracked& target, float seconds, std::function<Apply()> begin);
  // Plays what is appended to it, one after the other. Append in the frame that makes it.
  static Tween sequence(const Tracked& target);

  Tween& append(const Tween& part);
  Tween& appendPause(float seconds);
  Tween& appendCall(Callback call);  // complete() skips it

  Tween& delay(float seconds);
  Tween& ease(Ease ease);                 // The default is OutQuad.
  Tween& ease(Curve curve);               // The fraction of the way over the fraction of the time.
  Tween& onUpdated(Callback callback);    // After each change of the value.
  Tween& onCompleted(Callback callback);  // Called at the end, when it is no longer active.
  Tween& onKilled(Callback callback);     // Before its end, also as a part of a sequence.

  bool active() const;  // Neither killed nor completed.

  // Both do nothing when it is not active, and make their callbacks inside the call.
  void kill() const;      // The value stays where it is.
  void complete() const;  // Jumps to the end.

 private:
  class Playback;
  std::shared_ptr<Playback> playback_;
};

}  // namespace engine
