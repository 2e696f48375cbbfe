#pragma once
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct MaterialOverrideFields {
  List<Ref<Material>> OriginalMat;  // Information for artists. The game doesn't read it.
  Ref<Material> NewMat;
};

// Puts one material into all slots of the renderer beside it when Apply() is called.
class MaterialOverride : public Component, public MaterialOverrideFields {
 public:
  void ForceUpdate();
};

// A field for components that temporarily change the look of a renderer, as the world map does during an
// event.
struct RevertableMaterialOverride {
  Ref<Renderer> TargetRenderer;
  Ref<Material> NewMaterial;
  Ref<Material> InitialMaterial;  // When it is null, the first Apply() sets it.

  void Apply();
  void Revert() const;
};

}  // namespace Tessarin
