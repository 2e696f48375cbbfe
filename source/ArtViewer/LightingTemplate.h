#pragma once
#include "engine/rendering/Lighting.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct LightingTemplateFields {
  Ref<Light> MainLight;
  Ref<SceneObject> EnvironmentModel;  // The floor or the set for this light.
  Ref<Material> SkyboxMaterial;
  Color AmbientColor{0.5f, 0.5f, 0.5f};
  float AmbientIntensity = 1;
  float SkyboxReflectionIntensity = 0;
  bool FogActive = false;
  engine::FogMode FogMode = engine::FogMode::Linear;
  Color FogColor{0, 0, 0, 0};
  float FogDensity = 0.1f;
  float FogStart = 0;
  float FogEnd = 100;
};

// A light in which the art viewer shows its models, with the settings for the whole scene.
class LightingTemplate final : public Component, public LightingTemplateFields {
 public:
  void ApplyEnvironmentLighting() const;
  void ApplyFogSettings() const;
  void SetShadows(LightShadows shadows, float strenght, int shadowResolution) const;
  void ToggleEnvironmentModel(bool enabled) const {
    if (EnvironmentModel) EnvironmentModel->setActive(enabled);
  }
};

}  // namespace Tessarin
