#include "Game/Presentation/Cameras/FollowMainCameraBehaviour.h"

#include "TechnicalArt/TransformChangeNotifier.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/camera/Camera.h"

template struct reflect::Class<Tessarin::FollowMainCameraBehaviour, engine::Component>;

namespace Tessarin {

// The subscription ends by itself, because the notifier is destroyed together with its camera.
void FollowMainCameraBehaviour::onUpdate() {
  if (_mainCamera) return;
  _mainCamera = Camera::main();
  if (!_mainCamera) return;
  GameObjectExtensions::GetOrAddComponent<TransformChangeNotifier>(_mainCamera->object())
      .OnTransformChanged.add(this, &FollowMainCameraBehaviour::HandleTransformChanged);
}

void FollowMainCameraBehaviour::HandleTransformChanged(Transform& camera) {
  transform().setPosition(camera.position());
}

}  // namespace Tessarin
