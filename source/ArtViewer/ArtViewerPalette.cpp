/*
 * Colours the renderers of a model part with the chosen palettes. A step changes one or all of the
 * DisplayIndex values, and ApplyPalettesOnMaterial then paints the solids and makes a new gradient
 * map for each target renderer. The component owns these maps through _maps and destroys them
 * before it makes others and at its own end.
 */
#include "ArtViewer/ArtViewerPalette.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ArtViewerPalette, engine::Component,
                               Tessarin::ArtViewerPaletteFields>;

namespace Tessarin {

// Solids have no place on a map, so each renderer is painted with one of its colours.
static void Paint(Renderer& renderer, const std::vector<Ref<ColorPalette>>& palettes, std::size_t place) {
  std::vector<Color> colors;
  for (const Ref<ColorPalette>& palette : palettes)
    for (const ColorItem& item : palette->GetColors()) colors.push_back(item.ItemColor);
  if (colors.empty()) return;
  // Places past the end take the last colour: with 3 colours, the renderers 0 to 4 get the colours
  // 0, 1, 2, 2 and 2.
  for (Solid& solid : renderer.solids) solid.color = colors[std::min(place, colors.size() - 1)];
}

void ArtViewerPalette::ApplyPalettesOnMaterial() {
  constexpr int mapWidth = 128;
  std::vector<Ref<ColorPalette>> inUse;
  for (const ColorCustomization& customization : ColorCustomizations) {
    const auto& palettes = customization.ColorPalettes;
    const int index = customization.DisplayIndex;
    if (index >= 0 && index < std::ssize(palettes) && palettes[index]) inUse.push_back(palettes[index]);
  }
  // Nothing has been released yet, so without a palette in use the renderers keep their present
  // maps.
  if (inUse.empty()) return;
  ReleaseMaps();
  for (std::size_t i = 0; i < TargetRenderers.size(); ++i) {
    const Ref<Renderer>& renderer = TargetRenderers[i];
    if (!renderer) continue;
    Paint(*renderer, inUse, i);
    Texture& map = ColorPaletteUtils::GetGradientMap(inUse, mapWidth);
    _maps.emplace_back(&map);
    ColorPaletteUtils::ApplyPalettesOnMaterial(&map, renderer->ownMaterial(), ShaderTexturePropertyName);
  }
}

void ArtViewerPalette::StepOne(int paletteIndex, int direction) {
  if (paletteIndex >= 0 && paletteIndex < std::ssize(ColorCustomizations))
    Step(ColorCustomizations[paletteIndex], direction);
  ApplyPalettesOnMaterial();
}

void ArtViewerPalette::StepAll(int direction) {
  for (ColorCustomization& customization : ColorCustomizations) Step(customization, direction);
  ApplyPalettesOnMaterial();
}

void ArtViewerPalette::Step(ColorCustomization& customization, int direction) const {
  const auto count = static_cast<std::int32_t>(customization.ColorPalettes.size());
  std::int32_t& index = customization.DisplayIndex;
  index += direction;
  // The index wraps both ways: with 4 palettes, 0 minus 1 gives 3, and 3 plus 1 gives 0. Without
  // palettes it ends at 0.
  if (index < 0) index = std::max(count - 1, 0);
  if (index >= count) index = 0;
}

void ArtViewerPalette::onDestroyed() { ReleaseMaps(); }

void ArtViewerPalette::ReleaseMaps() {
  for (const Ref<Texture>& map : std::exchange(_maps, {}))
    if (map) map->destroy();
}

}  // namespace Tessarin
