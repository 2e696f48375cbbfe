#pragma once
#include "Data/Missions/WorldMapTransitionType.h"
#include "View/ILoadingView.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class LoadingBar;
class LoadingMessageWidget;

struct WorldMapTransitionViewFields {
  Ref<SceneObject> _bootTransitionBackground;
  Ref<LoadingBar> _loadingBar;
  Ref<LoadingMessageWidget> _loadingTips;
};

// Covers the screen while the world map loads. The loading screen controller moves its bar.
class WorldMapTransitionView final : public TessarinView,
                                     public ILoadingView,
                                     public ILocalizedView,
                                     WorldMapTransitionViewFields {
 public:
  // Has no visible effect yet: all types look the same.
  void SetTransitionVariation(WorldMapTransitionType transitionType);

  void SetTotalSteps(int steps) override;
  void ShowNextStep() override;
  void FinishLoading() override;
  void ResetLoadingBar() override;

 protected:
  void OnStartOpening() override;
  void OnStartClosing() override;
};

}  // namespace Tessarin
