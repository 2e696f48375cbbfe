/*
 * Changes the loop's time scale and fixed step together, so that both stand at 0 during a pause,
 * and then reports the state.
 */
#include "Utilities/Time/TimeController.h"

#include "engine/frame/Static.h"

namespace Tessarin {

TimeController& TimeController::Instance() {
  static Static<std::unique_ptr<TimeController>> instance;
  if (!*instance) instance->reset(new TimeController);
  return **instance;
}

void TimeController::PauseGame() { SetTimeScale(0, State::Paused); }
// Returns to the scale that was found when the instance was created.
void TimeController::ResumeGame() { SetTimeScale(_timeScale, State::Normal); }

void TimeController::SetTimeScale(float timeScale, State state) {
  Loop::timeScale = timeScale;
  Loop::fixedStep = timeScale * _fixedDeltaTime;
  // Comes last, so that listeners already find the new scale and step in the loop.
  OnStateUpdated(state);
}

void TimeController::SetTargetFrameRate(int targetFrameRate) {
  constexpr float fixedStepsPerFrame = 2.f / 3;
  Loop::verticalSync = 0;
  Loop::targetFrameRate = targetFrameRate;
  _fixedDeltaTime = 1 / (static_cast<float>(targetFrameRate) * fixedStepsPerFrame);
  Loop::fixedStep = _fixedDeltaTime;
}

}  // namespace Tessarin
