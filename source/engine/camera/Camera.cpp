#include "engine/camera/Camera.h"

#include "engine/device/Device.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

template struct reflect::Class<engine::Camera, engine::Component, engine::CameraFields>;

namespace engine {
namespace {

EnabledList<Camera> enabledCameras;

bool isInActiveScene(const Camera& camera) { return camera.object().scene() == &Scenes::active(); }

}  // namespace

void Camera::onEnabled() { enabledCameras.add(*this); }
void Camera::onDisabled() { enabledCameras.remove(*this); }

Camera* Camera::main() {
  Camera* found = nullptr;
  enabledCameras.forEach([&](Camera& camera) {
    if (!camera.main_) return;
    if (!found || (isInActiveScene(camera) && !isInActiveScene(*found))) found = &camera;
  });
  return found;
}

bool Camera::sees(const SceneObject& object) const { return (layerMask_ >> object.layer() & 1) != 0; }

Vec2 Camera::screenSize() {
  return {static_cast<float>(Device::facts().screenWidth), static_cast<float>(Device::facts().screenHeight)};
}

float Camera::aspect() { return screenSize().x / screenSize().y; }

Vec2 Camera::halfSize() const {
  const float height = std::tan(toRadians(fieldOfView_) / 2);
  return {height * aspect(), height};
}

Vec3 Camera::worldToViewport(Vec3 point) const {
  const Vec3 seen = transform().rotation().inverse() * (point - transform().position());
  const Vec2 half = halfSize() * seen.z;
  return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vec3 Camera::viewportToWorld(Vec3 point) const {
  const Vec2 half = halfSize() * point.z;
  const Vec3 seen{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, point.z};
  return transform().position() + transform().rotation() * seen;
}

Vec3 Camera::worldToScreen(Vec3 point) const {
  return scaled(worldToViewport(point), {screenSize().x, screenSize().y, 1});
}

Vec3 Camera::screenToWorld(Vec3 point) const {
  const Vec2 fraction = screenToViewport({point.x, point.y});
  return viewportToWorld({fraction.x, fraction.y, point.z});
}

Vec2 Camera::screenToViewport(Vec2 point) { return {point.x / screenSize().x, point.y / screenSize().y}; }

Ray Camera::viewportRay(Vec2 point) const {
  const Vec2 half = halfSize();
  const Vec3 direction{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, 1};
  return {transform().position(), transform().rotation() * direction.normalized()};
}

}  // namespace engine
