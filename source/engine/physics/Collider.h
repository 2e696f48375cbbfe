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

// The room that an object takes up, for contacts and queries (Physics.h has the rules). It follows its object's
// position, rotation and scale, and takes part only while it is active and enabled. The measures that its getters
// and setters speak of are its own, before the object's scale is applied.
class Collider : public Component, ColliderFields, PlaceWatcher {
 public:
  Vec3 center() const { return center_; }
  void setCenter(Vec3 center);
  bool isTrigger() const { return trigger_; }
  void setTrigger(bool trigger) { trigger_ = trigger; }

  // In the world, as the object stands now.
  const Shape& shape() const;
  Bounds bounds() const { return shape().bounds(); }
  Vec3 closestPoint(Vec3 point) const { return shape().closestPoint(point); }

  Body* body() const;  // The nearest one on the object or above it, or null.

  // Keeps the two from touching until it is undone, by either of them. Switching one off doesn't undo it.
  void ignore(Collider& other, bool ignored = true);
  bool ignores(const Collider& other) const;

 protected:
  // Around the origin and along the object's axes. No part of the scale is negative.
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

  // A higher number each time that a collider is enabled, and 0 while it is off. Results and contacts are ordered
  // by it, and it tells a pooled collider's present use from its last one.
  std::uint64_t life_ = 0;
  bool queued_ = false;                 // The ColliderList knows that its entry is out of date.
  mutable std::optional<Shape> shape_;  // Cached while the collider is on and doesn't move.
  Ref<Body> body_;                      // Set while it is on.
  std::vector<Ref<Collider>> ignored_;
};

struct SphereColliderFields {
  float radius_ = 0.5f;
};

// Grows with the largest of its object's three scale factors.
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
  float height_ = 2;  // From tip to tip.
  CapsuleAxis axis_ = CapsuleAxis::Y;
};

class CapsuleCollider : public Collider, CapsuleColliderFields {
 public:
  float radius() const { return radius_; }
  void setRadius(float radius);
  float height() const { return height_; }
  void setHeight(float height);
  CapsuleAxis axis() const { return axis_; }
  void setAxis(CapsuleAxis axis);

 protected:
  Shape scaledShape(Vec3 scale) const override;
};

struct BoxColliderFields {
  Vec3 size_{1, 1, 1};
};

class BoxCollider : public Collider, BoxColliderFields {
 public:
  Vec3 size() const { return size_; }
  void setSize(Vec3 size);

 protected:
  Shape scaledShape(Vec3 scale) const override;
};

}  // namespace engine
