/*
 * Builds the world shapes of colliders and keeps them in step with their objects, bodies and
 * ColliderList. A change of place or measure goes through onPlaceChanged(), which drops the cached
 * shape and queues the list entry; shape() then builds a new one on demand from the subclass's
 * scaledShape(). The life number, given by the list, tells all of these whether the collider is
 * on.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Body.h"
#include "engine/physics/ColliderList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Collider, engine::Component, engine::ColliderFields>;
template struct reflect::Class<engine::SphereCollider, engine::Collider, engine::SphereColliderFields>;
template struct reflect::Class<engine::CapsuleCollider, engine::Collider, engine::CapsuleColliderFields>;
template struct reflect::Class<engine::BoxCollider, engine::Collider, engine::BoxColliderFields>;

namespace engine {
namespace {

// Transform::scale() is also exact below rotated parents, but slow, and its last digits depend on the
// position.
Vec3 productOfScales(const SceneObject& object) {
  Vec3 scale{1, 1, 1};
  for (const SceneObject* each = &object; each; each = each->parent())
    scale = scaled(scale, each->transform().localScale());
  return {std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)};
}

}  // namespace

void Collider::onEnabled() {
  // This comes first because it sets life_; without that, the next steps would neither queue the
  // entry nor attach to a body.
  ColliderList::add(*this);
  object().watch(*this);
  onPlaceChanged();
  attachToBody();
}

void Collider::onDisabled() {
  detachFromBody();
  object().unwatch(*this);
  ColliderList::remove(*this);
}

void Collider::onPlaceChanged() {
  shape_.reset();
  // However often it moves between two searches, it is queued once. While it is off it has no
  // entry to update.
  if (life_ && !queued_) ColliderList::queue(*this);
}

void Collider::setCenter(Vec3 center) {
  center_ = center;
  onPlaceChanged();
}

const Shape& Collider::shape() const {
  // A collider that is off doesn't watch its object, so its cached shape may be out of date and is
  // rebuilt at each call.
  if (shape_ && life_) return *shape_;
  Shape& shape = shape_.emplace(scaledShape(productOfScales(object())));
  shape.center = transform().toWorld(center_);
  // Without any half extent the shape is a ball, which no rotation changes.
  if (shape.half != Vec3{}) shape.rotation = transform().rotation() * shape.rotation;
  return shape;
}

Body* Collider::body() const { return life_ ? body_.get() : object().findAbove<Body>(); }

void Collider::attachToBody() {
  detachFromBody();
  if (!life_) return;
  body_ = object().findAbove<Body>();
  if (body_) body_->colliders_.push_back(this);
}

void Collider::detachFromBody() {
  if (body_) std::erase(body_->colliders_, this);
  body_ = nullptr;
}

// Only the collider that was called remembers the other one. It is usually a shot, while the other one may
// meet thousands of shots.
void Collider::ignore(Collider& other, bool ignored) {
  // This also drops colliders that no longer exist, and prevents a second entry for the same one.
  std::erase_if(ignored_, [&](const Ref<Collider>& each) { return !each || each == &other; });
  // Either side may hold the entry, so both are cleared; otherwise ignoring couldn't be ended from
  // the other side.
  std::erase(other.ignored_, this);
  if (ignored) ignored_.emplace_back(&other);
}

bool Collider::ignores(const Collider& other) const {
  const auto lists = [](const Collider& owner, const Collider& member) {
    return std::ranges::find(owner.ignored_, &member, &Ref<Collider>::get) != owner.ignored_.end();
  };
  return lists(*this, other) || lists(other, *this);
}

void SphereCollider::setRadius(float radius) {
  radius_ = radius;
  onPlaceChanged();
}

Shape SphereCollider::scaledShape(Vec3 scale) const {
  return {.radius = radius_ * std::max({scale.x, scale.y, scale.z})};
}

void CapsuleCollider::setHeight(float height) {
  height_ = height;
  onPlaceChanged();
}

void CapsuleCollider::setAxis(CapsuleAxis axis) {
  axis_ = axis;
  onPlaceChanged();
}

// A Shape's capsule lies along z, so those along x and y are rotated.
Shape CapsuleCollider::scaledShape(Vec3 scale) const {
  constexpr float sine = 0.70710678f;
  Quaternion rotation;
  if (axis_ == CapsuleAxis::X) {
    rotation = {0, sine, 0, sine};
    // The shape's z is now the object's x, so the scale factors change places too.
    std::swap(scale.x, scale.z);
  } else if (axis_ == CapsuleAxis::Y) {
    rotation = {sine, 0, 0, sine};
    std::swap(scale.y, scale.z);
  }
  // For height 2, radius 0.5 and scale (1, 3, 1) along y, the swap gives (1, 1, 3): the radius
  // stays 0.5 and the half length is 3 - 0.5 = 2.5. A height below both round ends leaves a ball.
  const float radius = radius_ * std::max(scale.x, scale.y);
  return {
      .rotation = rotation, .half = {0, 0, std::max(height_ * scale.z / 2 - radius, 0.0f)}, .radius = radius};
}

void BoxCollider::setSize(Vec3 size) {
  size_ = size;
  onPlaceChanged();
}

Shape BoxCollider::scaledShape(Vec3 scale) const { return {.half = scaled(size_, scale) / 2}; }

}  // namespace engine
