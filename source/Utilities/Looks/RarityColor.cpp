/*
 * Chooses one of an asset's six colours by comparing the rarity's text with the known names.
 */
#include "Utilities/Looks/RarityColor.h"

#include "Utilities/Constants/Rewards.h"

template struct reflect::Class<Tessarin::RarityColor, engine::Asset, Tessarin::RarityColorFields>;

namespace Tessarin {

Color RarityColor::GetRarityColor(std::string_view rarity) const {
  namespace Rarity = Constants::Rarity;
  if (rarity == Rarity::kUncommon) return _uncommonColor;
  if (rarity == Rarity::kRare) return _rareColor;
  if (rarity == Rarity::kEpic) return _epicColor;
  if (rarity == Rarity::kLegendary) return _legendaryColor;
  if (rarity == Rarity::kUltimate) return _ultimateColor;
  // A rarity that is new among the constants gets this colour until it has a field and a
  // comparison here.
  return _commonColor;
}

}  // namespace Tessarin
