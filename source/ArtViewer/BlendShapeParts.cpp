#include "engine/reflection/Class.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

// Solids don't bend. In place of that, each blend shape of the skin on the same object fades in the child that
// has its name.
class BlendShapeParts final : public Component {
 protected:
  void onUpdate() override {
    const auto* skin = object().find<SkinnedRenderer>();
    if (!skin || !skin->mesh) return;
    for (int i = 0; i < std::ssize(skin->mesh->blendShapes); ++i) {
      const SceneObject* part = object().findChild(skin->mesh->blendShapes[i]);
      if (auto* renderer = part ? part->find<Renderer>() : nullptr)
        renderer->ownMaterial().setNumber("_Alpha", skin->blendShapeWeight(i) / 100);
    }
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::BlendShapeParts, engine::Component>;
