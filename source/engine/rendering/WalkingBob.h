#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

struct WalkingBobFields {
  float height = 0.12f;  // Metres.
  float stride = 1.1f;   // Metres over the ground for each hop.
};

// Makes its object hop while it moves over the ground, in place of a walking animation. Put it on a child
// object that holds only the Renderer, because it sets that object's local height.
class WalkingBob : public Component, WalkingBobFields {
 protected:
  void onEnabled() override;
  void onLateUpdate() override;

 private:
  Vec3 groundPosition() const;

  Vec3 lastPosition_;
  float phase_ = 0;  // How much of the present hop is done, from 0 to 1.
};

}  // namespace engine
