/*
 * Loads rarity colors and rarity materials from JSON written by each test and looks them up by
 * name. The two differ on an unknown name: colors fall back to the common one, while materials
 * return an empty result that the caller has to test.
 */
#include "Utilities/Looks/RarityColor.h"
#include "Utilities/Looks/RarityMaterials.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"

namespace Tessarin {
namespace {

class RarityTest : public AssetTest {};

TEST_F(RarityTest, ColorsByExactName) {
  write("resources/Colors.json",
        R"({"type": "RarityColor", "_commonColor": {"r": 0.1}, "_uncommonColor": {"r": 0.2},
    "_rareColor": {"r": 0.3}, "_epicColor": {"r": 0.4}, "_legendaryColor": {"r": 0.5}, "_ultimateColor": {"r": 0.6}})");
  const Ref<RarityColor> colors = ResourceFolder::load<RarityColor>("Colors");
  // Names are case-sensitive, so "rare" gets the common red of 0.1 and not 0.3. The empty name
  // falls back in the same way.
  const std::map<std::string, float> reds{{"Common", 0.1f},   {"Uncommon", 0.2f}, {"Rare", 0.3f},
                                          {"rare", 0.1f},     {"Epic", 0.4f},     {"Legendary", 0.5f},
                                          {"Ultimate", 0.6f}, {"", 0.1f}};
  for (const auto& [rarity, red] : reds) EXPECT_FLOAT_EQ(colors->GetRarityColor(rarity).r, red) << rarity;
}

// With "Epic" listed twice, the entry for Gold wins over the later one for Tin, so the order in
// the asset matters.
TEST_F(RarityTest, TheFirstMaterialOfANameCounts) {
  write("Gold.json", R"({"type": "Material"})");
  write("Tin.json", R"({"type": "Material"})");
  write("resources/Materials.json", R"({"type": "RarityMaterials", "_rarityMaterials": [
    {"Name": "Epic", "Material": "@Gold"}, {"Name": "Epic", "Material": "@Tin"},
    {"Name": "Rare", "Material": "@Tin"}]})");
  const Ref<RarityMaterials> materials = ResourceFolder::load<RarityMaterials>("Materials");
  EXPECT_EQ((*materials->TryGetMaterial("Epic"))->name(), "Gold");
  EXPECT_EQ((*materials->TryGetMaterial("Rare"))->name(), "Tin");
  EXPECT_FALSE(materials->TryGetMaterial("rare"));
}

}  // namespace
}  // namespace Tessarin
