#pragma once
#include "View/ILoadingView.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class ClipPlayer;
}

namespace Tessarin {

class LoadingBar;
class LoadingMessageWidget;

struct MissionLoadViewFields {
  Ref<LoadingBar> _loadingBar;
  Ref<LoadingMessageWidget> _loadingTips;
  Ref<ClipPlayer> _fadeAnimationComponent;
};

// Covers the screen while a mission loads. The loading screen controller moves its bar.
class MissionLoadView final : public TessarinView,
                              public ILoadingView,
                              public ILocalizedView,
                              MissionLoadViewFields {
 public:
  void SetTotalSteps(int steps) override;
  void ShowNextStep() override;
  void FinishLoading() override;
  void ResetLoadingBar() override;

  const Ref<ClipPlayer>& GetFadeAnimationComponent() const { return _fadeAnimationComponent; }
  Task<> StartScreenFadeOut();  // Completes when the animation has ended.

 protected:
  void OnStartOpening() override;
  void OnStartClosing() override;
  Steps DoClose() override;
};

}  // namespace Tessarin
