#include "Game/Presentation/Cameras/FollowMainCameraBehaviour.h"

#include "TechnicalArt/TransformChangeNotifier.h"
#include "engine/camera/Camera.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::FollowMainCameraBehaviour, engine::Component>;

namespace Tessarin {

// The subscription ends with the notifier, which is destroyed together with its camera.
void FollowMainCameraBehaviour::onUpdate() {
  if (_mainCamera) return;
  _mainCamera = Camera::main();
  if (!_mainCamera) return;
  SceneObject& cameraObject = _mainCamera->object();
  auto* notifier = cameraObject.find<TransformChangeNotifier>();
  if (!notifier) notifier = &cameraObject.add<TransformChangeNotifier>();
  notifier->OnTransformChanged.add(this, &FollowMainCameraBehaviour::HandleTransformChanged);
}

void FollowMainCameraBehaviour::HandleTransformChanged(Transform& camera) {
  transform().setPosition(camera.position());
}

}  // namespace Tessarin
