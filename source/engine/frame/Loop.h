#pragma once
#include <functional>

#include "engine/frame/LoopStep.h"

namespace engine {

// Runs the frames. The host calls frame() in real time, a test by hand: Loop::frame(0.05). An error in a
// callback is logged and ends only that callback.
class Loop {
 public:
  static void frame(double realSeconds);

  // Times are in seconds and don't change within a step. In a fixed step, delta() and gameTime() are those of
  // the fixed clock.
  // Returns the game time that this frame covers.
  static float delta() noexcept { return static_cast<float>(delta_); }
  static float unscaledDelta() noexcept { return static_cast<float>(unscaledDelta_); }
  static float gameTime() noexcept { return static_cast<float>(gameTime_); }
  static float realTime() noexcept { return static_cast<float>(realTime_); }
  static int frameNumber() noexcept { return frameNumber_; }
  // The same with full precision, for deadlines.
  static double exactGameTime() noexcept { return gameTime_; }
  static double exactRealTime() noexcept { return realTime_; }

  // 0 pauses the game: there are no fixed steps, and every other step gets a delta of 0.
  static inline float timeScale = 1;
  static inline float fixedStep = 0.05f;       // Seconds of game time; 0 switches fixed steps off.
  static inline float maximumFrame = 1.f / 3;  // A longer frame counts as this long in game time.
  static inline int targetFrameRate = 30;      // The host keeps to this rate.
  static inline int verticalSync = 0;

  // Calls the function at the start of the next frame. May be called from any thread.
  static void post(std::function<void()> function);
  static bool onMainThread() noexcept;

  static void startUp();   // Runs the start-up hooks, once.
  static void shutDown();  // Ends everything that is under way; the next frame starts from nothing.
  static void reset();     // Also puts clocks, settings and steps back, for tests.

  static LoopStep defaultSteps();
  static const LoopStep& steps();
  static void setSteps(LoopStep frame);  // Takes effect with the next frame.

 private:
  static void run(const LoopStep& step);
  static void runFixedSteps(const LoopStep& step);

  static inline double delta_ = 0, unscaledDelta_ = 0, gameTime_ = 0, realTime_ = 0, fixedTime_ = 0;
  static inline int frameNumber_ = 0;
};

}  // namespace engine
