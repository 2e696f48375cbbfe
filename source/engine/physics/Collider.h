#pragma once
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"
#include "engine/scene/PlaceWatcher.h"

namespace engine {

class Body;

struct ColliderFields {
  Vec3 center_;  // In the object's space.
  bool trigger_ = false;
};

// The volume of an object, for contacts and queries (Physics.h has the rules). It follows the position,
// rotation and scale of its object, and takes part only while it is active and enabled. Its getters and
// setters use its own measures, before the object's scale is applied.
class Collider : public Component, ColliderFields, PlaceWatcher {
 public:
  Vec3 center() const { return center_; }
  void setCenter(Vec3 center);
  bool isTrigger() const { return trigger_; }
  void setTrigger(bool trigger) { trigger_ = trigger; }

  // Returns the shape in world space, as the object stands now.
  const Shape& shape() const;
  Bounds bounds() const { return shape().bounds(); }
  Vec3 closestPoint(Vec3 point) const { return shape().closestPoint(point); }

  Body* body() const;  // Returns the nearest body on the object or above it, or null.

  // Keeps the two colliders from touching until either of them is told to stop ignoring. Switching one off
  // doesn't end it.
  void ignore(Collider& other, bool ignored = true);
  bool ignores(const Collider& other) const;

 protected:
  // Returns the shape around the origin, along the object's axes. No part of the scale is negative.
  virtual Shape scaledShape(Vec3 scale) const = 0;
  void onPlaceChanged() override;  // Subclasses call it when their measures change.
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Body;
  friend class ColliderList;
  friend class ColliderPair;
  void onAncestorsChanged() override { attachToBody(); }
  void attachToBody();
  void detachFromBody();

  // Each collider that is enabled gets a higher number; 0 while it is off. Results and contacts are sorted by
  // it, and it distinguishes the uses of a pooled collider.
  std::uint64_t life_ = 0;
  // Whether it is in the queue of ColliderList, because its entry there is out of date.
  bool queued_ = false;
  mutable std::optional<Shape> shape_;  // Cached while the collider is on and doesn't move.
  Ref<Body> body_;                      // Set while it is on.
  std::vector<Ref<Collider>> ignored_;
};

struct SphereColliderFields {
  float radius_ = 0.5f;
};

// Its radius grows with the largest of the object's three scale factors.
class SphereCollider : public Collider, SphereColliderFields {
 public:
  float radius() const { return radius_; }
  void setRadius(float radius);

 protected:
  Shape scaledShape(Vec3 scale) const override;
};

enum class CapsuleAxis : std::uint8_t { X, Y, Z };

struct CapsuleColliderFields {
  float radius_ = 0.5f;
  float height_ = 2;  // The whole length, including both round ends.
  CapsuleAxis axis_ = CapsuleAxis::Y;
};

class CapsuleCollider : public Collider, CapsuleColliderFields {
 public:
  float radius() const { return radius_; }
  void setHeight(float height);
  void setAxis(CapsuleAxis axis);

 protected:
  Shape scaledShape(Vec3 scale) const override;
};

struct BoxColliderFields {
  Vec3 size_{1, 1, 1};
};

class BoxCollider : public Collider, BoxColliderFields {
 public:
  void setSize(Vec3 size);

 protected:
  Shape scaledShape(Vec3 scale) const override;
};

}  // namespace engine
