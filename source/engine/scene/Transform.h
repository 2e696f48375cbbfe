#pragma once
#include "engine/core/Ref.h"
#include "engine/maths/Quaternion.h"

namespace engine {

class SceneObject;

// The position, rotation and scale of a scene object, relative to its parent ("local") and in the world.
// World values are computed from all ancestors at each call.
class Transform : public Tracked {
 public:
  explicit Transform(SceneObject& object) noexcept : object_(object) {}
  SceneObject& object() const noexcept { return object_; }

  Vec3 localPosition() const noexcept { return position_; }
  Quaternion localRotation() const noexcept { return rotation_; }
  Vec3 localScale() const noexcept { return scale_; }
  void setLocalPosition(Vec3 position);
  void setLocalRotation(Quaternion rotation);
  void setLocalScale(Vec3 scale);

  Vec3 position() const;
  Quaternion rotation() const;
  Vec3 scale() const;  // Along the object's own axes.
  void setPosition(Vec3 position);
  void setRotation(Quaternion rotation);
  void setScale(Vec3 scale);

  Vec3 right() const { return rotation() * Vec3::right; }
  Vec3 up() const { return rotation() * Vec3::up; }
  Vec3 forward() const { return rotation() * Vec3::forward; }

  Vec3 toWorld(Vec3 localPoint) const;
  Vec3 toLocal(Vec3 worldPoint) const;

  void move(Vec3 distance);                            // Along its own axes.
  void turn(Vec3 degrees);                             // About its own axes: first z, then x, then y.
  void lookAlong(Vec3 direction, Vec3 up = Vec3::up);  // Does nothing for a zero direction.
  void lookAt(Vec3 worldPoint) { lookAlong(worldPoint - position()); }

  // Whether this object or an ancestor was moved, rotated, scaled or given another parent since
  // clearChanged(). True for a new object.
  bool changed() const;
  void clearChanged();

 private:
  friend class SceneObject;
  const Transform* parent() const;
  Vec3 parentScale() const;  // The world scale of a child whose local scale is 1.
  void markChanged();

  SceneObject& object_;
  Vec3 position_;
  Quaternion rotation_;
  Vec3 scale_{1, 1, 1};
  static inline std::uint64_t changes_ = 0;  // Counts the changes of all transforms.
  std::uint64_t changedAt_ = ++changes_;
  std::uint64_t clearedAt_ = 0;
};

}  // namespace engine
