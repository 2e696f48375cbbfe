#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace Tessarin {

// Keeps its object at the main camera's position, as rain and snow need it; it doesn't turn with the camera. When that
// camera is destroyed it looks for the next one.
class FollowMainCameraBehaviour : public Component {
 protected:
  void onUpdate() override;

 private:
  void HandleTransformChanged(Transform& camera);

  Ref<Camera> _mainCamera;
};

}  // namespace Tessarin
