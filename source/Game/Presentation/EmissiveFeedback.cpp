/*
 * Gives materials a glowing texture and colour for a set time, then puts the old values back.
 * ShowEmissiveFeedback saves the values before it overwrites them, and starts a routine that calls
 * HideEmissiveFeedback after the delay.
 */
#include "Game/Presentation/EmissiveFeedback.h"

#include "Game/Characters/CharacterVisual.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::EmissiveFeedback, engine::Component,
                               Tessarin::EmissiveFeedbackFields>;
template struct engine::Callable<&Tessarin::EmissiveFeedback::ShowEmissiveFeedback>;

namespace Tessarin {
namespace {
constexpr std::string_view kEmissiveMap = "_EmissiveMap", kEmissiveColor = "_EmissiveColor";
}

// Searches the materials at each flash, because a CharacterVisual replaces them after this component is
// created.
void EmissiveFeedback::ShowEmissiveFeedback() {
  // Restores the old values before they are read again; otherwise a second flash would save the
  // glow as the original.
  HideEmissiveFeedback();
  if (!object().active()) return;
  const auto* visual = object().findAbove<CharacterVisual>();
  for (Renderer* renderer : object().findAllBelow<Renderer>()) {
    const Ref<Material> shared = renderer->sharedMaterial();
    if (!shared || !shared->has(kEmissiveMap) || !shared->has(kEmissiveColor)) continue;
    Material& material = visual && visual->Owns(*shared) ? *shared : renderer->ownMaterial();
    // Renderers can share a material. A second entry would hold the glow as the original and,
    // being restored last, leave it on.
    if (std::ranges::find(_materialData, &material, [](auto& each) { return each.Material.get(); }) !=
        _materialData.end())
      continue;

    _materialData.push_back({&material, material.texture(kEmissiveMap), material.vector(kEmissiveColor)});
    material.setTexture(kEmissiveMap, _emissiveTexture);
    material.setVector(kEmissiveColor, _emissiveColor);
  }
  _feedbackRoutine = startRoutine(HideLater());
}

Steps EmissiveFeedback::HideLater() {
  co_yield seconds(_displayTimeInSeconds);
  HideEmissiveFeedback();
}

void EmissiveFeedback::HideEmissiveFeedback() {
  // The members are emptied on use, so a repeated call has nothing left to restore.
  stopRoutine(std::exchange(_feedbackRoutine, nullptr));
  for (const auto& [material, texture, color] : std::exchange(_materialData, {})) {
    // The material may have been destroyed during the flash.
    if (!material) continue;
    material->setTexture(kEmissiveMap, texture);
    material->setVector(kEmissiveColor, color);
  }
}

}  // namespace Tessarin
