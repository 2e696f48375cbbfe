#include "Utilities/Looks/RarityColor.h"

#include "Utilities/Constants.h"

template struct reflect::Class<Tessarin::RarityColor, engine::Asset, Tessarin::RarityColorFields>;

namespace Tessarin {

Color RarityColor::GetRarityColor(std::string_view rarity) const {
  namespace Rarity = Constants::Rarity;
  if (rarity == Rarity::Uncommon) return _uncommonColor;
  if (rarity == Rarity::Rare) return _rareColor;
  if (rarity == Rarity::Epic) return _epicColor;
  if (rarity == Rarity::Legendary) return _legendaryColor;
  if (rarity == Rarity::Ultimate) return _ultimateColor;
  return _commonColor;
}

}  // namespace Tessarin
