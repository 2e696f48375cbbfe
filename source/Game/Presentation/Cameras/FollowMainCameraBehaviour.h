#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace Tessarin {

// Keeps its object at the position of the main camera, but doesn't rotate it. For weather effects such as
// rain and snow. If that camera is destroyed, it follows the next main camera.
class FollowMainCameraBehaviour : public Component {
 protected:
  void onUpdate() override;

 private:
  void HandleTransformChanged(Transform& camera);

  Ref<Camera> _mainCamera;
};

}  // namespace Tessarin
