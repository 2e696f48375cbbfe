#pragma once
#include "engine/rendering/Material.h"

namespace Tessarin {

struct RarityMaterialData {
  Text Name;  // the rarity
  Ref<engine::Material> Material;
};

struct RarityMaterialsFields {
  List<RarityMaterialData> _rarityMaterials;  // the first of a name counts
};

// What the backgrounds of cards and slots are made of.
class RarityMaterials : public Asset, RarityMaterialsFields {
 public:
  // Null when the rarity is not in the list. The material itself may be null.
  const Ref<Material>* TryGetMaterial(std::string_view rarity) const;
};

}  // namespace Tessarin
