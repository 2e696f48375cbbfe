#pragma once

namespace engine {
class Material;
class Renderer;
class SeenThrough;
class Shader;
}  // namespace engine

namespace Tessarin {

class DamageableBase;
struct WeatherScenario;

struct CharacterVisualFields {
  bool _hasRimLight = true;
  List<Ref<Renderer>> _visualRenderers;  // If empty, all renderers on its object and the children.
  Ref<Shader> _xRayCharacterShader;      // Makes the character visible behind other objects.
  Ref<SeenThrough> _seenThrough;         // Enabled with that shader. If null, the one below its object.
  Ref<Shader> _baseCharacterShader;
  Ref<DamageableBase> _damageableBase;  // If null, the one on the same object, if there is any.
};

// Gives a character's model its own materials, and changes their shader and rim light. A killed character
// gets the base shader back.
class CharacterVisual : public Component, CharacterVisualFields {
 public:
  enum class ShaderType { Base, XRay };

  void Initialize();
  // Renderers with the same material get the same copy.
  void InstantiateAllMaterials(std::span<const Ref<Renderer>> renderers);
  const List<Ref<Renderer>>& GetVisualRenderers() const { return _visualRenderers; }
  const std::vector<Ref<Material>>& GetInstantiatedMaterials() const { return _instantiatedMaterials; }
  bool Owns(const Material& material) const;

  bool AreVisualRenderersActive() const;
  void SetAreVisualRenderersActive(bool areActive);

  // During an override, a new shader is only stored, and applied when the override ends.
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
  void HandleKilled(DamageableBase&);

  std::vector<Ref<Material>> _instantiatedMaterials;
  ShaderType _currentShader = ShaderType::Base;
  bool _isShaderOverrideActivated = false;
};

}  // namespace Tessarin
