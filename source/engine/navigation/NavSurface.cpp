/*
 * Collects the active volumes that affect one kind of agent into a plan, has it baked and keeps
 * the resulting mesh. Enabled surfaces share one static list, in the order in which they were
 * enabled, and meshes are looked up there.
 */
#include "engine/navigation/NavSurface.h"

#include "engine/navigation/NavVolume.h"
#include "engine/scene/Scene.h"

template struct reflect::Class<engine::NavSurface, engine::Component, engine::NavSurfaceFields>;

namespace engine {

Operation<bool> NavSurface::update() {
  return Operation<bool>::of([this] {
    build();
    return true;
  });
}

void NavSurface::build() {
  const Scene* scene = object().scene();
  if (!scene) throw StateError("A navigation surface is built in a scene");
  NavPlan plan{.agentRadius = agentRadius, .voxelSize = voxelSize};
  for (const SceneObject* root : scene->roots())
    for (const NavVolume* volume : root->findAllBelow<NavVolume>())
      if (volume->activeAndEnabled() && volume->affects(agentKind))
        (volume->ground ? plan.ground : plan.changes).push_back(volume->shape());
  // Assigned after baking and opening have succeeded, so an exception leaves the old mesh and the
  // count as they were.
  mesh_ = std::make_unique<NavMesh>(baker_.bake(plan));
  ++changes_;
}

void NavSurface::onEnabled() {
  enabled_.push_back(this);
  build();
}

void NavSurface::onDisabled() {
  std::erase(enabled_, this);
  ++changes_;
}

const NavMesh* NavSurface::meshOf(std::int32_t kind) {
  // Searches from the back: when A and then B are enabled for one kind, B is found, and A again
  // once B is disabled.
  const auto last = std::find_if(enabled_.rbegin(), enabled_.rend(),
                                 [&](const NavSurface* surface) { return surface->agentKind == kind; });
  return last == enabled_.rend() ? nullptr : (*last)->mesh_.get();
}

}  // namespace engine
