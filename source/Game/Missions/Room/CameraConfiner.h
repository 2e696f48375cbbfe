#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace engine {
class BoxCollider;
}

namespace Tessarin {

struct CameraConfinerFields {
  Ref<BoxCollider> _collider;  // When left out, that of the same object.
};

// The box beyond which a room's cameras don't look.
class CameraConfiner : public BridgedComponent, CameraConfinerFields {
 public:
  const Ref<BoxCollider>& GetCollider() const { return _collider; }

 protected:
  void validate() override;
  void onCreated() override;
};

}  // namespace Tessarin
