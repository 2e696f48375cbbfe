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
// The tween runs even if nobody keeps a handle. All copies of a handle are one tween, and every call on an
// empty handle is allowed and does nothing. The tween reads its start value when it begins, after its delay.
// When its target is destroyed it ends without calling anything, so callbacks may capture the target and
// everything that lives as long. Switching the target off doesn't stop it.
class Tween {
 public:
  using Callback = std::function<void()>;
  // Sets the value for a fraction of the way. Some curves pass less than 0 or more than 1.
  using Apply = std::function<void(float)>;

  Tween() = default;
  // For new kinds of tweens. `begin` reads the start value.
  static Tween start(const Tracked& target, float seconds, std::function<Apply()> begin);
  // Returns a tween that plays the tweens appended to it, one after the other. Append them in the frame in
  // which it is made.
  static Tween sequence(const Tracked& target);

  Tween& append(const Tween& part);
  Tween& appendPause(float seconds);
  Tween& appendCall(Callback call);  // Not called by complete().

  Tween& delay(float seconds);
  Tween& ease(Ease ease);                 // The default is OutQuad.
  Tween& ease(Curve curve);               // Maps the fraction of the time to the fraction of the way.
  Tween& onUpdated(Callback callback);    // Called after each change of the value.
  Tween& onCompleted(Callback callback);  // Called at the end, when it is no longer active.
  Tween& onKilled(Callback callback);     // Called before it ends, also as a part of a sequence.

  bool active() const;  // True until it is killed or completed.

  // Both do nothing when it is not active, and call their callbacks inside the call.
  void kill() const;      // The value stays where it is.
  void complete() const;  // Jumps to the end.

 private:
  class Playback;
  std::shared_ptr<Playback> playback_;
};

}  // namespace engine
