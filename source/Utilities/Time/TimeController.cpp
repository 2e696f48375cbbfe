#include "Utilities/Time/TimeController.h"

namespace Tessarin {

const LoopHook TimeController::atShutDown(LoopPlace::ShutDownServices, [] { sInstance = nullptr; });

TimeController& TimeController::Instance() {
  if (!sInstance) sInstance.reset(new TimeController);
  return *sInstance;
}

void TimeController::PauseGame() { SetTimeScale(0, State::Paused); }
void TimeController::ResumeGame() { SetTimeScale(_timeScale, State::Normal); }

void TimeController::SetTimeScale(float timeScale, State state) {
  Loop::timeScale = timeScale;
  Loop::fixedStep = timeScale * _fixedDeltaTime;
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
