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
  // Creates a picture with an upright band for each colour, in the order of the palettes. The last band takes
  // the remaining columns. When there are more colours than columns, the first ones get one column each. The
  // caller has to destroy the texture.
  static Texture& GetGradientMap(const std::vector<Ref<ColorPalette>>& palettes, int textureResolution);
  static Texture& GetSimpleGradientMap(const Ref<ColorPalette>& palette, int textureResolution) {
    return GetGradientMap({palette}, textureResolution);
  }
  // Returns false, and changes nothing, when the material has no such texture.
  static bool ApplyPalettesOnMaterial(const Ref<Texture>& texture, Material& material,
                                      std::string_view texturePropertyName);
};

}  // namespace Tessarin
