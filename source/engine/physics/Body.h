#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

struct BodyFields {
  bool kinematic = true;  // Only code moves it. Otherwise it flies by its velocities in each fixed step.
  bool gravity = false;   // Pulls only a body that is not kinematic.
  bool reportsContacts = true;  // Without this its colliders touch nothing, and queries don't find them.
};

// Makes one thing of the colliders on and below its object, except those that have a nearer body. Nothing ever
// pushes a body back. Its moves are always swept, so a fast one doesn't jump over a thin wall.
class Body : public Component, public BodyFields {
 public:
  Vec3 velocity;         // Units a second.
  Vec3 angularVelocity;  // The axis in the world, as long as the radians a second.

  // Moves there in the present or else the next fixed step, after the components' onFixedStep. On the way it stands
  // at each collider that it meets, nearest first, while that contact is reported. When a listener switches the
  // moving collider off, the body stays where it is.
  void sweepTo(Vec3 position) { goal_ = position; }

  // These two look at its enabled colliders, and answer the object's position when there are none.
  Vec3 centerOfMass() const;  // The mean of their centres.
  // On the bounds of the nearest one; the point itself when it lies inside.
  Vec3 closestPoint(Vec3 point) const;

  // Bodies jump from step to step, but there are more frames than steps. So what moves is drawn on its way there.
  struct Lag {
    const SceneObject* object;
    Vec3 way;  // From where the object stands to where it is to be seen.
  };
  static std::vector<Lag> lags();

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Collider;
  void step();
  void fly(float seconds);
  void sweep(Vec3 goal);

  static const LoopHook stepAll_;
  std::vector<Collider*> colliders_;  // They add themselves while they are on.
  std::optional<Vec3> goal_;
  Vec3 lastWay_;  // In the last step.
  double lastStep_ = 0;
};

}  // namespace engine
