#include "engine/camera/VisibilityGroup.h"

#include "engine/camera/Camera.h"
#include "engine/frame/Static.h"
#include "engine/scene/Transform.h"

namespace engine {
namespace {

Static<std::vector<Ref<VisibilityGroup>>> visibilityGroups;

// How far a point in the camera's space lies outside the nearer one of two opposite sides of the view.
float distanceOutside(float sideways, float depth, float slope) {
  return (std::abs(sideways) - depth * slope) / std::hypot(1.0f, slope);
}

}  // namespace

const LoopHook VisibilityGroup::atFrame_(LoopPlace::VisibilityGroups, &VisibilityGroup::updateAll);

VisibilityGroup::VisibilityGroup(Ref<Camera> camera, std::vector<Sphere> spheres)
    : camera_(std::move(camera)), spheres_(std::move(spheres)), visible_(spheres_.size()) {
  visibilityGroups->emplace_back(this);
}

// A listener may make groups and destroy them, also the one that calls it.
void VisibilityGroup::updateAll() {
  std::erase(*visibilityGroups, nullptr);
  for (const Ref<VisibilityGroup>& group : std::vector(*visibilityGroups)) {
    if (!group || !group->camera_) continue;
    for (const auto& [index, visible] : group->findChanges())
      if (group) group->onChanged.callAll(index, visible);
  }
}

std::vector<std::pair<int, bool>> VisibilityGroup::findChanges() {
  const Vec3 eye = camera_->transform().position();
  const Quaternion toCamera = camera_->transform().rotation().inverse();
  const float upward = std::tan(toRadians(camera_->fieldOfView()) / 2), across = upward * Camera::aspect();
  std::vector<std::pair<int, bool>> changes;
  for (std::size_t i = 0; i < spheres_.size(); ++i) {
    const Vec3 seen = toCamera * (spheres_[i].center - eye);
    const float outside =
        std::max({-seen.z, distanceOutside(seen.x, seen.z, across), distanceOutside(seen.y, seen.z, upward)});
    const bool visible = outside <= spheres_[i].radius;
    if (visible != visible_[i]) changes.emplace_back(static_cast<int>(i), visible);
    visible_[i] = visible;
  }
  return changes;
}

}  // namespace engine
