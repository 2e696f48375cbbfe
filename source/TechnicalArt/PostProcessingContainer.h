#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"

namespace engine {
class PostProcessVolume;
}

namespace Tessarin {

struct PostProcessingContainerFields {
  bool _areVolumesInitiallyActive = false;
};

// Switches the objects of all volumes on and below its own together. It gathers them once, when it is created.
class PostProcessingContainer : public BridgedComponent, PostProcessingContainerFields {
 public:
  const std::vector<Ref<PostProcessVolume>>& GetVolumes() const { return _volumes; }
  bool AreVolumesActive() const { return _areVolumesActive; }  // As they were last set.
  void SetVolumesActive(bool areActive);

 protected:
  void onCreated() override;

 private:
  std::vector<Ref<PostProcessVolume>> _volumes;
  bool _areVolumesActive = false;
};

// How a state finds the volumes of its scene. Its owner disposes it.
class PostProcessingContainerBridge final
    : public BridgedComponentCollectionController<PostProcessingContainer> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  Ref<PostProcessingContainer> GetPostProcessingContainer() const;  // The first one, or none.
};

// Lets the bloom of the volume beside it run only on devices that can afford it.
class BloomEnabler : public Component {
 public:
  static bool IsBloomSupported();  // Only on the highest graphics tier.

 protected:
  void onStart() override;
};

}  // namespace Tessarin
