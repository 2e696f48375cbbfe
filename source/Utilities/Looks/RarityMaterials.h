#pragma once
#include "engine/rendering/Material.h"

namespace Tessarin {

struct RarityMaterialData {
  Text Name;  // The rarity.
  Ref<engine::Material> Material;
};

struct RarityMaterialsFields {
  List<RarityMaterialData> _rarityMaterials;  // When several have the same name, the first one counts.
};

// The materials for the backgrounds of cards and slots, by rarity.
class RarityMaterials : public Asset, RarityMaterialsFields {
 public:
  // Null when the rarity is not in the list. The material itself may be null.
  const Ref<Material>* TryGetMaterial(std::string_view rarity) const;
};

}  // namespace Tessarin
