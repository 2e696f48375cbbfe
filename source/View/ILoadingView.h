#pragma once

namespace Tessarin {

// A view with a loading bar that advances in steps.
class ILoadingView {
 public:
  virtual ~ILoadingView() = default;

  virtual void SetTotalSteps(int steps) = 0;
  virtual void ShowNextStep() = 0;
  virtual void FinishLoading() = 0;
  virtual void ResetLoadingBar() = 0;
};

}  // namespace Tessarin
