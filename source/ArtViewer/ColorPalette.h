#pragma once
#include "engine/rendering/Material.h"

namespace Tessarin {

struct ColorItem {
  Text ColorName = "Color";
  Color ItemColor = Color::white;
};

struct ColorPaletteFields {
  List<ColorItem> _colors;
};

// Colours that belong together, such as those of a uniform.
class ColorPalette final : public Asset, ColorPaletteFields {
 public:
  const List<ColorItem>& GetColors() const { return _colors; }
  void Add(ColorItem color) { _colors.push_back(std::move(color)); }
};

struct ColorPaletteUtils {
  // A picture with an upright band for each colour, in the order of the palettes. The last band takes the columns that
  // are left over. With more colours than columns, the first ones get a column each. The caller destroys it.
  static Texture& GetGradientMap(const std::vector<Ref<ColorPalette>>& palettes, int textureResolution);
  static Texture& GetSimpleGradientMap(const Ref<ColorPalette>& palette, int textureResolution) {
    return GetGradientMap({palette}, textureResolution);
  }
  // False when the material has no such texture; it is left as it is then.
  static bool ApplyPalettesOnMaterial(const Ref<Texture>& texture, Material& material,
                                      std::string_view texturePropertyName);
};

}  // namespace Tessarin
