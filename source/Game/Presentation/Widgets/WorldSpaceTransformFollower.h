#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct WorldSpaceTransformFollowerFields {
  Vec3 _offset;  // Metres.
  Ref<Transform> _anchorTransform;
};

// Keeps its object at a point of the world that moves. Without an anchor the object stays where it is.
class WorldSpaceTransformFollower : public Component, WorldSpaceTransformFollowerFields {
 public:
  // Without an offset the old one stays.
  void SetAnchor(Ref<Transform> anchor, std::optional<Vec3> offset = {});

 protected:
  void onLateUpdate() override { Follow(); }  // Characters have moved by then.

 private:
  void Follow();
};

}  // namespace Tessarin
