/*
 * Tells whether a renderer is left out because of the LodGroup found above it. A missing or
 * disabled group hides nothing.
 */
#include "engine/rendering/LodGroup.h"

#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::LodGroup, engine::Component, engine::LodGroupFields>;

namespace engine {

bool LodGroup::hides(const Renderer& renderer) {
  const auto* group = renderer.object().findAbove<LodGroup>();
  if (!group || !group->enabled()) return false;
  const auto level = std::ranges::find_if(group->levels, [&](const DetailLevel& each) {
    return std::ranges::count(each.renderers, &renderer, &Ref<Renderer>::get) > 0;
  });
  // The first level that lists the renderer decides: one in levels 0 and 2 is found at 0 and stays
  // visible. One that no level lists gives end() and is not hidden either.
  return level != group->levels.begin() && level != group->levels.end();
}

}  // namespace engine
