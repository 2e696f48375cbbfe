/*
 * Turns palettes into a small texture of colour bands and puts textures on materials.
 * GetGradientMap lines up the colours of all palettes and writes the same pattern into each row of
 * a new image.
 */
#include "ArtViewer/ColorPalette.h"

#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ColorPalette, engine::Asset, Tessarin::ColorPaletteFields>;

namespace Tessarin {

static constexpr int kMapHeight = 16;

Texture& ColorPaletteUtils::GetGradientMap(const std::vector<Ref<ColorPalette>>& palettes,
                                           int textureResolution) {
  std::vector<Color> colors;
  for (const Ref<ColorPalette>& palette : palettes)
    if (palette)
      for (const ColorItem& item : palette->GetColors()) colors.push_back(item.ItemColor);

  const int width = std::max(textureResolution, 0);
  Image map{.width = width, .height = kMapHeight};
  map.pixels.assign(static_cast<std::size_t>(width) * kMapHeight * 4, 0);
  // Without colours all bytes stay 0. Leaving here also avoids a division by a count of 0 below.
  if (colors.empty()) return Asset::create<Texture>("GradientMap", std::move(map));

  const int count = static_cast<int>(colors.size());
  // With 128 columns and 5 colours a band has 25 columns. Column 125 would lead to colour 5, so
  // the limit below keeps it at 4, the last one.
  const int bandWidth = std::max(width / count, 1);
  auto pixel = map.pixels.begin();
  for (int row = 0; row < kMapHeight; ++row) {
    for (int column = 0; column < width; ++column) {
      const Color color = colors[static_cast<std::size_t>(std::min(column / bandWidth, count - 1))];
      // The alpha of the colour is not used. Channels are clamped before the conversion, because a
      // byte holds no more than 255: 0.2 becomes 51.
      for (const float channel : {color.r, color.g, color.b, 1.0f})
        *pixel++ = static_cast<std::uint8_t>(roundToInt(std::clamp(channel, 0.0f, 1.0f) * 255));
    }
  }
  return Asset::create<Texture>("GradientMap", std::move(map));
}

bool ColorPaletteUtils::ApplyPalettesOnMaterial(const Ref<Texture>& texture, Material& material,
                                                std::string_view texturePropertyName) {
  if (!material.has(texturePropertyName)) return false;
  material.setTexture(texturePropertyName, texture);
  return true;
}

}  // namespace Tessarin
