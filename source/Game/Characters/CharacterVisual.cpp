/*
 * Gives a character's renderers private copies of their materials, then changes shader, render
 * queue, highlight colour and rim light on those copies alone. Initialize() has to come before the
 * other calls, because until then the list of copies is empty and ApplyShader() or SetRimLight()
 * have no material to work on. While the component is enabled, the kill event of the linked
 * damageable leads back to the base shader and a dark rim. The copies belong to this component and
 * are destroyed with it.
 */
#include "Game/Characters/CharacterVisual.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Combat/DamageableBase.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/SeenThrough.h"

template struct reflect::Class<Tessarin::CharacterVisual, engine::Component, Tessarin::CharacterVisualFields>;

namespace Tessarin {
namespace {

constexpr std::string_view kXRayShaderColorProperty = "_HiddenColor",
                           kRimLightIntensityProperty = "_RimIntensity";
constexpr int kOpaqueShaderRenderQueue = 2000, kXRayShaderRenderQueue = 2500,
              kOpaqueShaderOverrideRenderQueue = 2501;
constexpr Vec4 kPlayerXRayShaderColor{0, 1, 3, 1}, kMobXRayShaderColor{3, 0.1f, 0, 1};

// The shader's colours are up to three times as bright as the screen.
Color OnScreen(Vec4 shaderColor) {
  constexpr float kOpacity = 0.8f;
  // The player's {0, 1, 3} becomes {0, 0.33, 1} and the mobs' {3, 0.1, 0} becomes {1, 0.03, 0};
  // the fourth component is replaced by the fixed opacity.
  return {shaderColor.x / 3, shaderColor.y / 3, shaderColor.z / 3, kOpacity};
}

}  // namespace

void CharacterVisual::validate() {
  LinkIfPresent(*this, _damageableBase);
  if (!_seenThrough) _seenThrough = object().findBelow<SeenThrough>(Search::All);
  // A list that is already filled stays as it is, so repeated validation adds no renderer twice.
  if (!_visualRenderers.empty()) return;
  for (Renderer* renderer : object().findAllBelow<Renderer>(Search::All))
    _visualRenderers.push_back(renderer);
}

void CharacterVisual::onEnabled() {
  // The subscription lasts as long as the component is enabled; a kill while it is disabled
  // changes neither shader nor rim light.
  if (_damageableBase) _damageableBase->OnKilled.add(this, &CharacterVisual::HandleKilled);
}

void CharacterVisual::onDisabled() {
  if (_damageableBase) _damageableBase->OnKilled.remove(this);
}

void CharacterVisual::onDestroyed() {
  // The list is emptied before the copies are destroyed, so Owns() cannot meet a copy that is
  // already gone.
  for (const Ref<Material>& material : std::exchange(_instantiatedMaterials, {}))
    if (material) material->destroy();
}

void CharacterVisual::HandleKilled(DamageableBase&) {
  // During an override this just stores the base shader for later, whereas the rim light goes out
  // at once.
  ApplyShader(ShaderType::Base);
  RemoveCharacterRimLight();
}

void CharacterVisual::Initialize() {
  const auto* quality = TessarinQualitySettingsManager::Instance().GetExtendedQualitySettings();
  // Shadows are switched off here but not on: with other settings, or none, each renderer keeps
  // its own value.
  if (quality && !quality->AreCharactersReceivingShadows)
    for (const Ref<Renderer>& renderer : _visualRenderers) renderer->receivesShadows = false;

  // Must precede the colour loop, which runs over the copies made here.
  InstantiateAllMaterials({_visualRenderers.begin(), _visualRenderers.end()});
  // A character without a damageable counts as the player's and gets the player's colour.
  const bool isPlayer = !_damageableBase || _damageableBase->GetFaction() == Faction::Player;
  const Vec4 color = isPlayer ? kPlayerXRayShaderColor : kMobXRayShaderColor;
  for (const Ref<Material>& material : _instantiatedMaterials)
    if (material->has(kXRayShaderColorProperty)) material->setVector(kXRayShaderColorProperty, color);
  if (_seenThrough) _seenThrough->color = OnScreen(color);
}

// A second call keeps the copies of the first one, so that they are released at the end.
void CharacterVisual::InstantiateAllMaterials(std::span<const Ref<Renderer>> renderers) {
  // Maps each original to its copy for the length of this call, across all the renderers passed
  // in.
  std::unordered_map<const Material*, Material*> copies;
  for (const Ref<Renderer>& renderer : renderers)
    for (Ref<Material>& material : renderer->materials) {
      // Without the ownership test, a second call would make copies of copies.
      if (!material || Owns(*material)) continue;
      // The reference points into the map, where a new key starts as null. Assigning the copy
      // below therefore also records it for the next renderer with this material.
      Material*& copy = copies[material.get()];
      if (!copy) _instantiatedMaterials.emplace_back(copy = &material->copy());
      material = copy;
    }
}

bool CharacterVisual::Owns(const Material& material) const {
  return std::ranges::any_of(_instantiatedMaterials, [&](const auto& own) { return own == &material; });
}

bool CharacterVisual::AreVisualRenderersActive() const {
  // The first renderer stands for all, which holds as long as they are switched together by
  // SetAreVisualRenderersActive().
  return !_visualRenderers.empty() && _visualRenderers[0]->enabled();
}

void CharacterVisual::SetAreVisualRenderersActive(bool areActive) {
  for (const Ref<Renderer>& renderer : _visualRenderers) renderer->setEnabled(areActive);
}

void CharacterVisual::ApplyShader(ShaderType shaderType, bool keepVisualQueueOverUI) {
  // Stored before the override check, so that DisableShaderOverride() can apply the latest
  // request.
  _currentShader = shaderType;
  if (_isShaderOverrideActivated) return;
  const bool isXRay = shaderType == ShaderType::XRay;
  const Ref<Shader>& shader = isXRay ? _xRayCharacterShader : _baseCharacterShader;
  // The flag matters for the base shader alone; the x-ray shader uses its own queue in either
  // case.
  const int baseQueue = keepVisualQueueOverUI ? kOpaqueShaderOverrideRenderQueue : kOpaqueShaderRenderQueue;
  for (const Ref<Material>& material : _instantiatedMaterials) {
    // Without a linked shader the material keeps the one it has, but its queue still changes.
    if (shader) material->setShader(shader);
    material->setRenderQueue(isXRay ? kXRayShaderRenderQueue : baseQueue);
  }
  if (_seenThrough) _seenThrough->setEnabled(isXRay);
}

void CharacterVisual::ActivateShaderOverride(ShaderType shaderType, bool keepVisualQueueOverUI) {
  // The shader has to be applied before the flag is set, because the flag makes ApplyShader()
  // return early.
  ApplyShader(shaderType, keepVisualQueueOverUI);
  _isShaderOverrideActivated = true;
}

void CharacterVisual::DisableShaderOverride() {
  // The exchange clears the flag before ApplyShader() tests it. Without a running override nothing
  // happens.
  if (std::exchange(_isShaderOverrideActivated, false)) ApplyShader(_currentShader);
}

void CharacterVisual::SetCharacterRimLightIntensity(const WeatherScenario* weatherScenario) {
  if (weatherScenario) SetRimLight(_hasRimLight ? weatherScenario->CharacterRimIntensity : 0);
}

void CharacterVisual::SetRimLight(float intensity) {
  for (const Ref<Material>& material : _instantiatedMaterials)
    if (material->has(kRimLightIntensityProperty)) material->setNumber(kRimLightIntensityProperty, intensity);
}

}  // namespace Tessarin
