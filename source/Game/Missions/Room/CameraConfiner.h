#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace engine {
class BoxCollider;
}

namespace Tessarin {

struct CameraConfinerFields {
  Ref<BoxCollider> _collider;  // If null, the one on the same object.
};

// The box that limits what a room's cameras show.
class CameraConfiner : public BridgedComponent, CameraConfinerFields {
 public:
  const Ref<BoxCollider>& GetCollider() const { return _collider; }

 protected:
  void validate() override;
  void onCreated() override;
};

}  // namespace Tessarin
