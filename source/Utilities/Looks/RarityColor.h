#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"

namespace Tessarin {

struct RarityColorFields {
  Color _commonColor, _uncommonColor, _rareColor, _epicColor, _legendaryColor, _ultimateColor;
};

// The colours in which characters and rewards are shown, by rarity.
class RarityColor : public Asset, RarityColorFields {
 public:
  Color GetCommonColor() const { return _commonColor; }
  Color GetUncommonColor() const { return _uncommonColor; }
  Color GetRareColor() const { return _rareColor; }
  Color GetEpicColor() const { return _epicColor; }
  Color GetLegendaryColor() const { return _legendaryColor; }
  Color GetUltimateColor() const { return _ultimateColor; }

  // The rarity is one of Constants::Rarity. Any other text counts as common.
  Color GetRarityColor(std::string_view rarity) const;
};

}  // namespace Tessarin
