/*
 * Draws an attack's foreshadow with a material that is built anew on each activation. TakeLookFrom
 * has to come before the activation, because onEnabled sets up the material from the copied values
 * and then starts the tweens that let it appear. HideForeshadow runs the opposite tweens, and a
 * routine waits for them before EndHiding raises the event and deactivates the object. Both
 * directions share _tweens, so one set is completed before the next one starts.
 */
#include "Game/Presentation/Widgets/ForeshadowVisual.h"

#include "engine/rendering/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::ForeshadowVisual, engine::Component,
                               Tessarin::ForeshadowVisualFields>;

namespace Tessarin {
namespace {

constexpr std::string_view kBaseShape = "_BaseShape", kMaskTexture = "_MaskTexture",
                           kGradientTint = "_GradientTint", kColor = "_Color", kAngle = "_Angle",
                           kTaper = "_Taper", kInnerOffset = "_InnerOffset", kSize = "_Size",
                           kScaleGradientTintKeyword = "_ScaleGradientTint";

// With InOutExpo the size has only reached about an eighth of its final value after 40 % of the
// time. The foreshadow is thus fully opaque before most of its growth.
constexpr float kFadeInShare = 0.4f;  // Of the time in which it grows.

}  // namespace

void ForeshadowVisual::TakeLookFrom(const AttackForeshadowConfiguration& config) {
  ForeshadowType = config.ForeshadowType;
  GradientTint = config.GradientTint;
  Color = config.Color;
  Angle = config.Angle;
  Taper = config.Taper;
  InnerOffset = config.InnerOffset;
  Size = config.Size;
  ScaleGradientTint = config.ScaleGradientTint;
  InTransitionDuration = config.InTransitionDuration;
  OutTransitionDuration = config.OutTransitionDuration;
}

void ForeshadowVisual::onEnabled() {
  SetupMaterial();
  if (_foreShadowMat) Appear();
}

// Also runs when something else deactivates the object while it is hiding. The routine is stopped
// first, because its condition also holds for an empty list of tweens. OnHideComplete is not
// raised in that case.
void ForeshadowVisual::onDisabled() {
  _isHiding = false;
  stopRoutine(std::exchange(_closingRoutine, nullptr));
  CompleteTweens();
}

void ForeshadowVisual::SetupMaterial() {
  // This component owns the material that it creates. Without this call each activation would
  // leave one behind.
  DestroyMaterial();
  const bool isLinear = ForeshadowType == ForeshadowTypes::linear;
  const Ref<Shader>& shader = isLinear ? LinearShader : RadialShader;
  auto* renderer = object().find<Renderer>();
  // _foreShadowMat stays null here. onEnabled then skips the animation, and HideForeshadow ends at
  // once.
  if (!renderer || !shader) return;

  Material& material = Material::fromShader(shader);
  if (isLinear) {
    material.setTexture(kBaseShape, LinearBaseShape);
    material.setNumber(kTaper, Taper);
  } else {
    material.setTexture(kMaskTexture, MaskTexture);
    material.setTexture(kBaseShape, RadialBaseShape);
    material.setNumber(kAngle, Angle);
  }
  material.setTexture(kGradientTint, GradientTint);
  material.setVector(kColor, Color);
  material.setNumber(kInnerOffset, InnerOffset);
  material.setNumber(kSize, Size);
  material.setNumber(kScaleGradientTintKeyword, ScaleGradientTint ? 1 : 0);
  renderer->setEnabled(true);
  renderer->setSharedMaterial(&material);
  _foreShadowMat = &material;
}

void ForeshadowVisual::DestroyMaterial() {
  if (const Ref<Material> material = std::exchange(_foreShadowMat, nullptr)) material->destroy();
}

void ForeshadowVisual::Appear() {
  Material& material = *_foreShadowMat;
  material.setVector(kColor, {Color.x, Color.y, Color.z, 0});
  material.setNumber(kSize, 0);
  // With a duration of 0.4 the opacity is complete after 0.16, and the size after 0.4.
  _tweens.push_back(LerpAlpha(material, Color.w, kFadeInShare * InTransitionDuration));
  // A sector with the angle 0.25 opens from 0 to a quarter of a circle. A full circle keeps the
  // angle from SetupMaterial and only grows.
  if (IsSector()) {
    material.setNumber(kAngle, 0);
    _tweens.push_back(LerpAngle(material, Angle, InTransitionDuration));
  }
  _tweens.push_back(LerpSize(material, Size, InTransitionDuration));
}

void ForeshadowVisual::HideForeshadow() {
  if (_isHiding) return;
  if (!_foreShadowMat) return EndHiding();
  // Brings an unfinished appearance to its final values, so that no older tween writes the same
  // properties as the new ones.
  CompleteTweens();
  _tweens.push_back(LerpAlpha(*_foreShadowMat, 0, OutTransitionDuration));
  if (IsSector()) _tweens.push_back(LerpAngle(*_foreShadowMat, 0, OutTransitionDuration));
  _tweens.push_back(LerpSize(*_foreShadowMat, 0, OutTransitionDuration));
  _closingRoutine = startRoutine(Disappear());
}

Steps ForeshadowVisual::Disappear() {
  _isHiding = true;
  co_yield until([this] { return std::ranges::none_of(_tweens, &Tween::active); });
  EndHiding();
}

// The pool deactivates the whole foreshadow during the event. This object must be deactivated too. Otherwise
// the next use would start with the old look.
void ForeshadowVisual::EndHiding() {
  // The state is reset before the event, since a handler may already cause onDisabled.
  _tweens.clear();
  _isHiding = false;
  OnHideComplete();
  object().setActive(false);
}

void ForeshadowVisual::CompleteTweens() {
  for (const Tween& tween : std::exchange(_tweens, {})) tween.complete();
}

// Takes red, green and blue from the material's present colour, so that only the opacity changes.
Tween ForeshadowVisual::LerpAlpha(Material& material, float alpha, float duration) {
  engine::Color color = material.color(kColor);
  color.a = alpha;
  return LerpColor(material, color, duration);
}

Tween ForeshadowVisual::LerpColor(Material& material, engine::Color color, float duration) {
  return tweenColor(material, kColor, color, duration);
}

Tween ForeshadowVisual::LerpSize(Material& material, float size, float duration) {
  return tweenNumber(material, kSize, size, duration).ease(Ease::InOutExpo);
}

Tween ForeshadowVisual::LerpAngle(Material& material, float angle, float duration) {
  return tweenNumber(material, kAngle, angle, duration).ease(Ease::InOutExpo);
}

}  // namespace Tessarin
