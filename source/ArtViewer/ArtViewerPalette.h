#pragma once
#include "ArtViewer/ColorPalette.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct ColorCustomization {
  Text CustomizationName = "Tint";  // "Blank" gets no buttons.
  List<Ref<ColorPalette>> ColorPalettes;
  std::int32_t DisplayIndex = 0;  // The palette in use.
};

struct ArtViewerPaletteFields {
  List<ColorCustomization> ColorCustomizations;
  List<Ref<Renderer>> TargetRenderers;
  Text ShaderTexturePropertyName = "_MainTex";
  std::int32_t OutputTextureResolution = 128;  // Only remembered: maps are always 128 columns wide.
};

// Stands on a part of a model. These are the colours to choose from, which its materials read from a texture.
class ArtViewerPalette final : public Component, public ArtViewerPaletteFields {
 public:
  using ColorCustomization = Tessarin::ColorCustomization;

  void ApplyPalettesOnMaterial();
  // These change one customisation or all. After the last palette comes the first one.
  void ApplyNextPaletteOnMaterial(int paletteIndex) { StepOne(paletteIndex, 1); }
  void ApplyPreviousPaletteOnMaterial(int paletteIndex) { StepOne(paletteIndex, -1); }
  void ApplyNextPaletteOnMaterial() { StepAll(1); }
  void ApplyPreviousPaletteOnMaterial() { StepAll(-1); }

 protected:
  void onDestroyed() override;

 private:
  void StepOne(int paletteIndex, int direction);
  void StepAll(int direction);
  void Step(ColorCustomization& customization, int direction) const;
  void ReleaseMaps();

  std::vector<Ref<Texture>> _maps;
};

}  // namespace Tessarin
