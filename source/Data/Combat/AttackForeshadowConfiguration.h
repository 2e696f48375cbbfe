#pragma once
#include "engine/assets/AssetReference.h"
#include "engine/assets/Texture.h"
#include "engine/maths/Vec3.h"
#include "engine/maths/Vec4.h"
#include "engine/rendering/Mesh.h"

namespace Tessarin {

struct AttackForeshadowConfigurationFields {
  enum class CenterPosition { Start, End, Midpoint };
  enum class ForeshadowTypes { linear, radial };

  Ref<engine::Mesh> Mesh;
  float XScaleFactor = 0;
  float YScaleFactor = 0;
  float ZScaleFactor = 0;
  bool ScaleXByDistance = false;  // These two scale an axis by the distance from start to end.
  bool ScaleYByDistance = false;
  bool ScaleZByDistance = false;
  bool ShouldUseTransformYValue = false;
  float TransformYValue = 0;  // A fixed height.
  Vec3 AccomodatingRotation;  // Corrects meshes that were made in another direction.
  bool IsOffsetByStartTransform = false;
  bool ShouldUseStartPosition = false;  // Uses the start position instead of the moving transform.
  bool ShouldUseEndPosition = true;
  CenterPosition CenterLocation = CenterPosition::Start;
  // When false, and at the midpoint, it has the rotation of its centre.
  bool ShouldBeRotatedTowardTarget = false;
  float Length = 0;                       // 0 reaches from the start to the end.
  bool ShouldUseProjectileRange = false;  // Uses the projectile's range as the length.
  bool CollideWithDefault = false;
  bool CollideWithMobs = false;
  bool CollideWithPlayerCharacters = false;

  // Parameters of the shader.
  ForeshadowTypes ForeshadowType = ForeshadowTypes::linear;
  Ref<Texture> GradientTint;
  Vec4 Color = {1, 1, 1, 1};
  float Angle = 1.01f;  // Only for a radial shape.
  float Taper = 0;      // Only for a linear shape.
  float InnerOffset = 0;
  float Size = 1;  // The final size after it has appeared.
  bool ScaleGradientTint = false;
  float InTransitionDuration = 0.4f;  // Seconds.
  float OutTransitionDuration = 0.8f;
};

// The area on the ground that warns of an attack: its place and its look.
struct AttackForeshadowConfiguration : Asset, AttackForeshadowConfigurationFields {};

// The warning of an ability or a projectile.
struct ForeshadowData {
  Ref<Tessarin::AttackForeshadowConfiguration> AttackForeshadowConfiguration;
  AssetReference AttackForeshadowAssetReference;  // The object that shows it.
};

}  // namespace Tessarin
