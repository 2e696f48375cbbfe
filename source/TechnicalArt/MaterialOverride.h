#pragma once
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct MaterialOverrideFields {
  List<Ref<Material>> OriginalMat;  // A note for artists, which the game doesn't read.
  Ref<Material> NewMat;
};

// Puts one material into every slot of the renderer beside it, on request.
class MaterialOverride : public Component, public MaterialOverrideFields {
 public:
  void ForceUpdate();
};

// A field for components that lend a renderer another look, as the world map does during an event.
struct RevertableMaterialOverride {
  Ref<Renderer> TargetRenderer;
  Ref<Material> NewMaterial;
  Ref<Material> InitialMaterial;  // When it is left out, the first Apply records it.

  void Apply();
  void Revert() const;
};

}  // namespace Tessarin
