#include "engine/canvas/CanvasGroup.h"

#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::CanvasGroup, engine::Component, engine::CanvasGroupFields>;

namespace engine {

CanvasGroupFields CanvasGroup::effectOn(const SceneObject& object) {
  CanvasGroupFields effect;
  for (const SceneObject* above = &object; above; above = above->parent()) {
    const auto* group = above->find<CanvasGroup>();
    if (!group || !group->enabled()) continue;
    effect.alpha *= clamp01(group->alpha);
    effect.interactable &= group->interactable;
    effect.blocksTouches &= group->blocksTouches;
  }
  return effect;
}

}  // namespace engine
