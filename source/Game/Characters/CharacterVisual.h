#pragma once

namespace engine {
class Material;
class Renderer;
class Shader;
}  // namespace engine

namespace Tessarin {

class DamageableBase;
struct WeatherScenario;

struct CharacterVisualFields {
  bool _hasRimLight = true;
  List<Ref<Renderer>> _visualRenderers;  // When left out, all on and below its object.
  Ref<Shader> _xRayCharacterShader;      // Shows the character behind scenery.
  Ref<Shader> _baseCharacterShader;
  Ref<DamageableBase> _damageableBase;  // When left out, that of the same object, if there is one.
};

// Gives a character's model materials of its own, and switches their shader and rim light. A killed character
// goes back to the base shader, and an enemy turns dark until his next life.
class CharacterVisual : public Component, CharacterVisualFields {
 public:
  enum class ShaderType { Base, XRay };

  void Initialize();
  // Renderers that shared a material share its copy.
  void InstantiateAllMaterials(std::span<const Ref<Renderer>> renderers);
  const List<Ref<Renderer>>& GetVisualRenderers() const { return _visualRenderers; }
  const std::vector<Ref<Material>>& GetInstantiatedMaterials() const { return _instantiatedMaterials; }
  bool Owns(const Material& material) const;

  bool AreVisualRenderersActive() const;
  void SetAreVisualRenderersActive(bool areActive);

  // While an override is active, further shaders are only remembered; the last one is applied when it ends.
  void ApplyShader(ShaderType shaderType, bool keepVisualQueueOverUI = false);
  void ActivateShaderOverride(ShaderType shaderType, bool keepVisualQueueOverUI);
  void DisableShaderOverride();

  void SetCharacterRimLightIntensity(const WeatherScenario* weatherScenario);  // Null changes nothing.
  void RemoveCharacterRimLight() { SetRimLight(0); }

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

 private:
  void SetRimLight(float intensity);
  void SetColor(Color color);
  void HandleKilled(DamageableBase&);

  std::vector<Ref<Material>> _instantiatedMaterials;
  ShaderType _currentShader = ShaderType::Base;
  bool _isShaderOverrideActivated = false;
};

}  // namespace Tessarin
