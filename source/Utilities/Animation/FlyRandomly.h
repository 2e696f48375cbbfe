#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Tessarin {

struct FlyRandomlyFields {
  float FlyMaxSpeed = 2;
  float FlyAcceleration = 2;
  float TurnAcceleration = 5;              // Used while the target is behind it. At least FlyAcceleration.
  float MinDistanceForNextPosition = 1.5;  // At this distance from its target it chooses the next one.
  float SphereRadius = 4;                  // Targets are within this sphere, which is fixed in the world.
  Vec3 SpherePosition;
  float MinimumHeight = 0;  // Targets are above this height, and the object is lifted when it comes near it.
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
