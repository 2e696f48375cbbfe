#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Tessarin {

struct HeightConstraintFields {
  float _height = 0;  // Metres, in the world.
};

// Keeps its object at the same height, even when its parent moves. An object at exactly height 0 stays there.
class HeightConstraint : public Component, HeightConstraintFields {
 protected:
  void onUpdate() override {
    const Vec3 position = transform().position();
    if (position.y != 0) transform().setPosition({position.x, _height, position.z});
  }
};

// Marks objects that artists treat as one group. It has no effect.
class LA_ArtGroup : public Component {};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::HeightConstraint, engine::Component,
                               Tessarin::HeightConstraintFields>;
template struct reflect::Class<Tessarin::LA_ArtGroup, engine::Component>;
