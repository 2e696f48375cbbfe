#include "engine/camera/Camera.h"

#include "engine/device/Device.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<engine::Camera, engine::Component, engine::CameraFields>;

namespace engine {

float Camera::aspect() {
  return static_cast<float>(Device::facts().screenWidth) / static_cast<float>(Device::facts().screenHeight);
}

Vec2 Camera::halfSize() const {
  const float height = std::tan(toRadians(fieldOfView_) / 2);
  return {height * aspect(), height};
}

Vec3 Camera::worldToViewport(Vec3 point) const {
  const Vec3 seen = transform().rotation().inverse() * (point - transform().position());
  const Vec2 half = halfSize() * seen.z;
  return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vec2 Camera::screenToViewport(Vec2 point) {
  return {point.x / static_cast<float>(Device::facts().screenWidth),
          point.y / static_cast<float>(Device::facts().screenHeight)};
}

Ray Camera::viewportRay(Vec2 point) const {
  const Vec2 half = halfSize();
  const Vec3 direction{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, 1};
  return {transform().position(), transform().rotation() * direction.normalized()};
}

}  // namespace engine
