#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct WorldSpaceTransformFollowerFields {
  Vec3 _offset;  // In metres.
  Ref<Transform> _anchorTransform;
};

// Keeps its object at a moving point in the world. Without an anchor the object doesn't move.
class WorldSpaceTransformFollower : public Component, WorldSpaceTransformFollowerFields {
 public:
  // Without an offset, the previous one is kept.
  void SetAnchor(Ref<Transform> anchor, std::optional<Vec3> offset = {});

 protected:
  void onLateUpdate() override { Follow(); }  // Called when the characters have moved.

 private:
  void Follow();
};

}  // namespace Tessarin
