#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"

namespace engine {

// A setting of an effect. It counts only while `overridden` is true.
struct EffectParameter {
  float value = 0;
  bool overridden = true;
};

// The display applies this effect to the world, but not to the canvases.
struct ColorGrading {
  bool active = true;
  EffectParameter saturation;    // From -100 (grey) to 100.
  EffectParameter postExposure;  // Each 1 doubles the light.
};

// The display ignores the next two; they are only remembered.
struct Bloom {
  bool active = true;
  float intensity = 0;
};
struct Vignette {
  bool active = true;
  float intensity = 0;
  Color color;
};

// Each kind of effect, at most once.
struct PostEffects {
  std::optional<ColorGrading> colorGrading;
  std::optional<Bloom> bloom;
  std::optional<Vignette> vignette;
};

// Authored effects for the whole picture, which a PostProcessVolume applies.
class PostProcessProfile : public Asset, public PostEffects {};

}  // namespace engine
