#pragma once

namespace Tessarin {

// Pauses the game's clock, and sets the frame rate.
//
//   TimeController::Instance().PauseGame();
//
// Pauses are not counted: one ResumeGame() ends all of them.
class TimeController {
 public:
  enum class State : std::uint8_t { Paused, Normal };

  static TimeController& Instance();

  void PauseGame();
  void ResumeGame();
  Event<State> OnStateUpdated;

  // Frames per second. There are two thirds as many fixed steps: with 30 frames, one every 0.05 seconds.
  void SetTargetFrameRate(int targetFrameRate);

 private:
  TimeController() = default;
  void SetTimeScale(float timeScale, State state);

  float _fixedDeltaTime = Loop::fixedStep;  // The length of a fixed step at normal speed.
  const float _timeScale = Loop::timeScale;
};

}  // namespace Tessarin
