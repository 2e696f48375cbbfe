#pragma once
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vec2.h"

namespace engine {

class Camera;

// Projects points of the world onto a camera's picture of any size, whose y axis points up.
class Lens {
 public:
  Lens(const Camera& camera, Vec2 pictureSize);

  Vec3 eye() const { return eye_; }
  Vec2 pictureSize() const { return pictureSize_; }

  struct Circle {
    Vec2 centre;
    float radius = 0;
  };
  std::optional<Circle> project(Vec3 centre, float radius) const;  // Returns nullopt behind the camera.
  std::vector<Vec2> project(std::span<const Vec3> polygon) const;  // Cuts off what lies behind the camera.

 private:
  Vec3 seen(Vec3 point) const { return toCamera_ * (point - eye_); }
  Vec2 onPicture(Vec3 seen) const { return pictureSize_ / 2 + Vec2{seen.x, seen.y} * (focus_ / seen.z); }

  Vec2 pictureSize_;
  Vec3 eye_;
  Quaternion toCamera_;
  float focus_;  // The size of a metre at a distance of one metre.
};

}  // namespace engine
