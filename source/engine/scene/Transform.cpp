#include "engine/scene/Transform.h"

#include "engine/maths/Matrix4.h"
#include "engine/scene/SceneObject.h"

namespace engine {

const Transform* Transform::parent() const {
  const SceneObject* parent = object_.parent();
  return parent ? &parent->transform() : nullptr;
}

void Transform::setLocalPosition(Vec3 position) {
  position_ = position;
  markChanged();
}

void Transform::setLocalRotation(Quaternion rotation) {
  rotation_ = rotation;
  markChanged();
}

void Transform::setLocalScale(Vec3 scale) {
  scale_ = scale;
  markChanged();
}

Vec3 Transform::toWorld(Vec3 point) const {
  for (const Transform* space = this; space; space = space->parent())
    point = space->position_ + space->rotation_ * scaled(point, space->scale_);
  return point;
}

Vec3 Transform::toLocal(Vec3 point) const {
  if (const Transform* outer = parent()) point = outer->toLocal(point);
  return Matrix4::inverseTransform(position_, rotation_, scale_).point(point);
}

Vec3 Transform::position() const {
  const Transform* outer = parent();
  return outer ? outer->toWorld(position_) : position_;
}

void Transform::setPosition(Vec3 position) {
  const Transform* outer = parent();
  setLocalPosition(outer ? outer->toLocal(position) : position);
}

Quaternion Transform::rotation() const {
  Quaternion rotation = rotation_;
  for (const Transform* outer = parent(); outer; outer = outer->parent())
    rotation = outer->rotation_ * rotation;
  return rotation;
}

void Transform::setRotation(Quaternion rotation) {
  const Transform* outer = parent();
  setLocalRotation(outer ? (outer->rotation().inverse() * rotation).normalized() : rotation);
}

Vec3 Transform::parentScale() const {
  const Transform* outer = parent();
  if (!outer) return {1, 1, 1};
  const Quaternion rotation = this->rotation();
  const Vec3 origin = outer->toWorld({});
  const auto along = [&](Vec3 axis) {
    return dot(outer->toWorld(rotation_ * axis) - origin, rotation * axis);
  };
  return {along(Vec3::right), along(Vec3::up), along(Vec3::forward)};
}

Vec3 Transform::scale() const { return scaled(scale_, parentScale()); }

void Transform::setScale(Vec3 scale) {
  const Vec3 outer = parentScale();
  // Below a parent that is scaled to nothing, the scale waits for the parent to grow again.
  const auto local = [](float factor, float outside) { return outside == 0 ? factor : factor / outside; };
  setLocalScale({local(scale.x, outer.x), local(scale.y, outer.y), local(scale.z, outer.z)});
}

void Transform::move(Vec3 distance) { setPosition(position() + rotation() * distance); }

void Transform::turn(Vec3 degrees) {
  setLocalRotation((rotation_ * Quaternion::fromEuler(degrees)).normalized());
}

void Transform::lookAlong(Vec3 direction, Vec3 up) {
  if (direction.normalized() != Vec3{}) setRotation(Quaternion::lookAlong(direction, up));
}

void Transform::markChanged() {
  changedAt_ = ++changes_;
  object_.tellWatchers();
}

bool Transform::changed() const {
  for (const Transform* each = this; each; each = each->parent())
    if (each->changedAt_ > clearedAt_) return true;
  return false;
}

void Transform::clearChanged() { clearedAt_ = changes_; }

}  // namespace engine
