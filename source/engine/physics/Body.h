#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

struct BodyFields {
  bool kinematic = true;  // True: only code moves it. False: it moves by its velocities in each fixed step.
  bool gravity = false;   // Only for a body that is not kinematic.
  bool reportsContacts = true;  // When false, its colliders touch nothing, and queries don't find them.
};

// Joins the colliders on and below its object into one thing, except those that have a nearer body. Nothing
// ever pushes a body back. Its moves are swept, so a fast one doesn't jump over a thin wall.
class Body : public Component, public BodyFields {
 public:
  Vec3 velocity;         // Units a second.
  Vec3 angularVelocity;  // The axis in world space. Its length is the speed in radians a second.

  // Moves the body in the present or next fixed step, after the components' onFixedStep. On the way it stops
  // at each collider that it meets, the nearest first, while that contact is reported. When a listener
  // switches the moving collider off, the body stays there.
  void sweepTo(Vec3 position) { goal_ = position; }

  // The next two use the body's enabled colliders. Without any, they return the object's position.
  Vec3 centerOfMass() const;  // The mean of the colliders' centres.
  // Returns the nearest point on the bounds of the nearest collider, or the point itself when it lies inside.
  Vec3 closestPoint(Vec3 point) const;

  // Bodies jump from one fixed step to the next, but there are more frames than steps. So a moving body is
  // drawn between its last place and its present one.
  struct Lag {
    const SceneObject* object;
    Vec3 way;  // The distance from the object's real place to the one where it is drawn.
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
  std::vector<Collider*> colliders_;  // Enabled colliders add themselves.
  std::optional<Vec3> goal_;
  Vec3 lastWay_;  // How far it has moved in the last step.
  double lastStep_ = 0;
};

}  // namespace engine
