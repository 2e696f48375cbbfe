#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

struct WalkingBobFields {
  float height = 0.12f;  // Metres.
  float stride = 1.1f;   // Metres over the ground for each hop.
};

// Lets its object hop while it is carried over the ground, in place of a walking animation. It belongs on a child
// that holds only the Renderer, whose local height it owns.
class WalkingBob : public Component, WalkingBobFields {
 protected:
  void onEnabled() override;
  void onLateUpdate() override;

 private:
  Vec3 groundPosition() const;

  Vec3 lastPosition_;
  float phase_ = 0;  // How far the present hop has come, from 0 to 1.
};

}  // namespace engine
