/*
 * Places the object at the anchor's position plus an offset, at once in SetAnchor and then in each
 * late update. The offset is added along the world's axes, so it doesn't turn with the anchor.
 */
#include "Game/Presentation/Widgets/WorldSpaceTransformFollower.h"

template struct reflect::Class<Tessarin::WorldSpaceTransformFollower, engine::Component,
                               Tessarin::WorldSpaceTransformFollowerFields>;

namespace Tessarin {

void WorldSpaceTransformFollower::SetAnchor(Ref<Transform> anchor, std::optional<Vec3> offset) {
  _anchorTransform = std::move(anchor);
  _offset = offset.value_or(_offset);
  Follow();
}

void WorldSpaceTransformFollower::Follow() {
  if (_anchorTransform) transform().setPosition(_anchorTransform->position() + _offset);
}

}  // namespace Tessarin
