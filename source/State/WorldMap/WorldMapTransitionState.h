#pragma once
#include "State/TessarinTransitionStateBase.h"
#include "View/WorldMap/WorldMapTransitionView.h"

namespace Tessarin {

class PostProcessingContainer;

// Covers the screen until the WorldMapState around it has loaded its map, and the OptionalAppUpdateCheckState
// inside it has found nothing new. Then the main menu replaces it.
class WorldMapTransitionState final : public TessarinTransitionStateBase<WorldMapTransitionView> {
 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;
  Transition GetTransition() override;

 private:
  Ref<PostProcessingContainer> _postProcessing;  // Switched off while the map is covered.
};

}  // namespace Tessarin
