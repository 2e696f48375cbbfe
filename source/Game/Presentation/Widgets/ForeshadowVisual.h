#pragma once
#include "Data/Combat/AttackForeshadowConfiguration.h"
#include "engine/rendering/Material.h"
#include "engine/scene/Component.h"
#include "engine/tweens/Tween.h"

namespace Tessarin {

struct ForeshadowVisualFields {
  using ForeshadowTypes = AttackForeshadowConfiguration::ForeshadowTypes;

  Ref<Shader> LinearShader, RadialShader;
  Ref<Texture> MaskTexture, RadialBaseShape, LinearBaseShape;

  // Set before each use. See AttackForeshadowConfiguration.
  ForeshadowTypes ForeshadowType = ForeshadowTypes::linear;
  Ref<Texture> GradientTint;
  Vec4 Color = {1, 1, 1, 1};
  float InnerOffset = 0;
  float Size = 1;
  bool ScaleGradientTint = false;
  float Angle = 1.01f;  // The share of a full circle. Only values below 1 are animated.
  float Taper = 0;
  float InTransitionDuration = 0.4f;
  float OutTransitionDuration = 0.4f;
};

// The visible part of a foreshadow. Whenever its object is activated, it gives the object's Renderer a new
// material, fades it in and lets it grow.
class ForeshadowVisual : public Component, public ForeshadowVisualFields {
 public:
  Event<> OnHideComplete;

  void TakeLookFrom(const AttackForeshadowConfiguration& config);

  // Fades out and shrinks, raises OnHideComplete and deactivates its object. Without a renderer or a shader
  // this happens within the call.
  void HideForeshadow();

  static Tween LerpAlpha(Material& material, float alpha, float duration);
  static Tween LerpSize(Material& material, float size, float duration);
  static Tween LerpAngle(Material& material, float angle, float duration);
  static Tween LerpColor(Material& material, engine::Color color, float duration);

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override { DestroyMaterial(); }

 private:
  void SetupMaterial();
  void DestroyMaterial();
  void Appear();
  bool IsSector() const { return ForeshadowType == ForeshadowTypes::radial && Angle < 1; }
  void CompleteTweens();
  Steps Disappear();
  void EndHiding();

  Ref<Material> _foreShadowMat;
  std::vector<Tween> _tweens;
  std::shared_ptr<Routine> _closingRoutine;
  bool _isHiding = false;
};

}  // namespace Tessarin
