#pragma once

namespace Tessarin {

// Pauses the game's clock, and sets how often the game moves.
//
//   TimeController::Instance().PauseGame();
//
// Pauses are not counted: one ResumeGame() ends them all.
class TimeController {
 public:
  enum class State : std::uint8_t { Paused, Normal };

  static TimeController& Instance();

  void PauseGame();
  void ResumeGame();
  Event<State> OnStateUpdated;

  // Frames in a second. Fixed steps are two thirds as many: with 30 frames, one each 0.05 seconds.
  void SetTargetFrameRate(int targetFrameRate);

 private:
  TimeController() = default;
  void SetTimeScale(float timeScale, State state);

  float _fixedDeltaTime = Loop::fixedStep;  // at the normal speed
  const float _timeScale = Loop::timeScale;
};

}  // namespace Tessarin
