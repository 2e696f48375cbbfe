#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"

namespace engine {
class PostProcessVolume;
}

namespace Tessarin {

struct PostProcessingContainerFields {
  bool _areVolumesInitiallyActive = false;
};

// Switches the objects of all volumes on and below its own on and off together. It searches for them once,
// when it is created.
class PostProcessingContainer : public BridgedComponent, PostProcessingContainerFields {
 public:
  const std::vector<Ref<PostProcessVolume>>& GetVolumes() const { return _volumes; }
  bool AreVolumesActive() const { return _areVolumesActive; }  // Returns the last value that was set.
  void SetVolumesActive(bool areActive);

 protected:
  void onCreated() override;

 private:
  std::vector<Ref<PostProcessVolume>> _volumes;
  bool _areVolumesActive = false;
};

// Finds the volumes of a scene for a state. Its owner has to dispose it.
class PostProcessingContainerBridge final
    : public BridgedComponentCollectionController<PostProcessingContainer> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  Ref<PostProcessingContainer> GetPostProcessingContainer() const;  // Returns the first one, or null.
};

// Switches the bloom of the volume beside it off on devices that are too slow for it.
class BloomEnabler : public Component {
 public:
  static bool IsBloomSupported();  // True only on the highest graphics tier.

 protected:
  void onStart() override;
};

}  // namespace Tessarin
