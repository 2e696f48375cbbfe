#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Tessarin {

struct FlyRandomlyFields {
  float FlyMaxSpeed = 2;
  float FlyAcceleration = 2;
  float TurnAcceleration = 5;              // while the target lies behind; at least FlyAcceleration
  float MinDistanceForNextPosition = 1.5;  // from the target, at which it takes the next one
  float SphereRadius = 4;                  // targets lie within this sphere, which stands in the world
  Vec3 SpherePosition;
  float MinimumHeight = 0;  // targets lie above it, and whoever comes near is lifted
};

// Makes a bird or an insect fly about.
class FlyRandomly : public Component, public FlyRandomlyFields {
 protected:
  void onCreated() override { _nextPosition = DrawPosition(); }
  void onUpdate() override;
  void validate() override { TurnAcceleration = std::max(FlyAcceleration, TurnAcceleration); }

 private:
  Vec3 DrawPosition() const;
  Vec3 GetAcceleration(Vec3 toTarget) const;

  Vec3 _nextPosition;
  Vec3 _speed;
};

}  // namespace Tessarin
