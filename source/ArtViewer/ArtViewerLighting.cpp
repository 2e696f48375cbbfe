/*
 * Switches the art viewer between its lighting setups and toggles the shadows, skybox and
 * environment model of the current one. GenerateLightingButtons collects the templates below
 * Lightings and must run first, because LoadLighting uses the dropdown's value as an index into
 * that list. LoadLighting copies the chosen template's settings to the global Lighting and keeps
 * the template as _currentLightingTemplate. Until then the toggles do nothing.
 */
#include "ArtViewer/ArtViewer.h"
#include "ArtViewer/LightingTemplate.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::LightingTemplate, engine::Component,
                               Tessarin::LightingTemplateFields>;

namespace Tessarin {

void LightingTemplate::ApplyEnvironmentLighting() const {
  Lighting& lighting = Lighting::current();
  lighting.skybox = SkyboxMaterial;
  lighting.ambientMode = AmbientMode::Flat;
  lighting.ambientColor = AmbientColor;
  lighting.ambientIntensity = AmbientIntensity;
  lighting.reflectionIntensity = SkyboxReflectionIntensity;
}

void LightingTemplate::ApplyFogSettings() const {
  Lighting::current().fog = {.enabled = FogActive,
                             .mode = FogMode,
                             .color = FogColor,
                             .start = FogStart,
                             .end = FogEnd,
                             .density = FogDensity};
}

void LightingTemplate::SetShadows(LightShadows shadows, float strenght, int shadowResolution) const {
  if (!MainLight) return;
  MainLight->shadows = shadows;
  MainLight->shadowStrength = strenght;
  MainLight->shadowResolution = shadowResolution;
}

// ---- The viewer's part

void ArtViewer::GenerateLightingButtons() {
  if (!LightingDropdown) return;
  LightingDropdown->setOptions({});
  if (!Lightings) return;
  _lightingList.clear();
  List<Text> names;
  for (const SceneObject* child : Lightings->children()) {
    auto* lighting = child->find<LightingTemplate>();
    if (!lighting) continue;
    // The list and the names grow together, and a child without a template enters neither. With
    // the children Day, Props and Night, where Props has no template, option 1 is Night and so is
    // entry 1 of the list.
    _lightingList.emplace_back(lighting);
    names.push_back(child->name());
  }
  LightingDropdown->setOptions(std::move(names));
}

void ArtViewer::LoadLighting() {
  constexpr std::uint32_t onlyTheFirstLayer = 1;
  // Without a dropdown, the first setup is used.
  const int selected = LightingDropdown ? LightingDropdown->value() : 0;
  for (int i = 0; i < std::ssize(_lightingList); ++i) {
    const Ref<LightingTemplate>& lighting = _lightingList[i];
    if (!lighting) continue;
    // This runs for every setup before the test below, so that the one shown earlier is switched
    // off.
    lighting->object().setActive(i == selected);
    if (i != selected) continue;
    _currentLightingTemplate = lighting;
    lighting->ApplyEnvironmentLighting();
    lighting->ApplyFogSettings();
    for (Light* light : lighting->object().findAllBelow<Light>()) light->layerMask = onlyTheFirstLayer;
  }
  UpdateSkyboxText();
  // This has to follow the loop, because it reads the main light of the template chosen there.
  ShowShadows();
}

// The display asks the figures, not the light.
void ArtViewer::ShowShadows() const {
  if (!_current3DModel || !_currentLightingTemplate || !_currentLightingTemplate->MainLight) return;
  const bool areSeen = _currentLightingTemplate->MainLight->shadows != LightShadows::None;
  // Renderers whose shadow is 0 or less are left as they are.
  for (Renderer* renderer : _current3DModel->findAllBelow<Renderer>(Search::All))
    if (renderer->shadow > 0) renderer->castsShadows = areSeen;
}

void ArtViewer::ToggleShadows() {
  if (!_currentLightingTemplate || !_currentLightingTemplate->MainLight || !ShadowsButtonText) return;
  struct Next {
    LightShadows shadows;
    const char* label;
  };
  // The next state comes from the light itself and not from a counter, so each setup goes on from
  // its own state: Hard gives Soft, Soft gives None.
  const Next next = [&]() -> Next {
    switch (_currentLightingTemplate->MainLight->shadows) {
      case LightShadows::None: return {LightShadows::Hard, "SHADOWS : Hard"};
      case LightShadows::Hard: return {LightShadows::Soft, "SHADOWS : Soft"};
      case LightShadows::Soft: break;
    }
    return {LightShadows::None, "SHADOWS : None"};
  }();
  constexpr int resolutionOfTheQualitySettings = -1;
  _currentLightingTemplate->SetShadows(next.shadows, 1, resolutionOfTheQualitySettings);
  // SetShadows changes only the light. This passes the new state on to the renderers of the model.
  ShowShadows();
  ShadowsButtonText->setText(next.label);
}

void ArtViewer::SwitchSkybox() {
  if (!_currentLightingTemplate) return;
  // This is a reference to the global setting, so the assignment below changes the scene itself. A
  // copy would leave it as it was.
  Ref<Material>& skybox = Lighting::current().skybox;
  // Switching on takes the material of the current template, so nothing has to be remembered when
  // the skybox is switched off.
  skybox = skybox ? nullptr : _currentLightingTemplate->SkyboxMaterial;
  UpdateSkyboxText();
}

void ArtViewer::UpdateSkyboxText() const {
  if (!SkyboxText) return;
  const bool hasSkybox = Lighting::current().skybox && _currentLightingTemplate;
  SkyboxText->setText(hasSkybox ? "SKYBOX : " + _currentLightingTemplate->SkyboxMaterial->name()
                                : "SKY : None");
}

void ArtViewer::ToggleEnvironmentModel() {
  if (!_currentLightingTemplate || !_currentLightingTemplate->EnvironmentModel) return;
  // The model's own active state serves as the switch, so there is no second flag that could
  // differ from it.
  _currentLightingTemplate->ToggleEnvironmentModel(!_currentLightingTemplate->EnvironmentModel->active());
  UpdateEnvironmentModelUI();
}

void ArtViewer::UpdateEnvironmentModelUI() const {
  if (!_currentLightingTemplate || !_currentLightingTemplate->EnvironmentModel || !FloorButtonText) return;
  const bool isActive = _currentLightingTemplate->EnvironmentModel->active();
  FloorButtonText->setText(isActive ? "ENV MODEL : True" : "ENV MODEL : False");
}

}  // namespace Tessarin
