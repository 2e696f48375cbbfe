#pragma once
#include "Utilities/Logging/Loggers.h"
#include "View/ILoadingView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/text/Format.h"

namespace Tessarin {

// Moves the bar of a loading view of the session, and logs an error when the number of steps differs from the
// announced one. The view must be loaded.
template <std::derived_from<ILoadingView> T>
class LoadingScreenController {
 public:
  explicit LoadingScreenController(Ref<TessarinSessionUISubsystem> sessionUI)
      : _sessionUI(std::move(sessionUI)) {}

  void PrepareLoadingState(int steps) {
    _stepCount = steps;
    _currentStep = 0;
    FindView()->SetTotalSteps(steps);
  }
  void UpdateLoadingState() {
    ++_currentStep;
    FindView()->ShowNextStep();
  }
  void FinishLoadingState() {
    if (_currentStep != _stepCount)
      Loggers::UIViewController->LogError(
          "Loading", format("The loading of {0} was finished with {1} steps. Expected : {2}",
                            ViewType::Of<T>().Name, _currentStep, _stepCount));
    FindView()->FinishLoading();
  }
  void ResetLoadingState() { FindView()->ResetLoadingBar(); }  // The number of finished steps stays.

 private:
  Ref<ILoadingView> FindView() const { return _sessionUI->FindView<T>(); }

  Ref<TessarinSessionUISubsystem> _sessionUI;
  int _stepCount = 0;
  int _currentStep = 0;
};

}  // namespace Tessarin
