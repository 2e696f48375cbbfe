/*
 * Searches an asset's list for the material of a rarity, from front to back.
 */
#include "Utilities/Looks/RarityMaterials.h"

template struct reflect::Class<Tessarin::RarityMaterials, engine::Asset, Tessarin::RarityMaterialsFields>;

namespace Tessarin {

const Ref<Material>* RarityMaterials::TryGetMaterial(std::string_view rarity) const {
  // The loop needs the reference: the returned pointer leads into the list, not to a copy.
  for (const RarityMaterialData& each : _rarityMaterials)
    if (each.Name == rarity) return &each.Material;
  return nullptr;
}

}  // namespace Tessarin
