#pragma once
#include "Data/Templates/Database.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vec3.h"
#include "engine/rendering/Material.h"

// Settings for objects that fly across the screen. Durations are seconds.
namespace Tessarin {

struct TransformTweenerConfigurationFields {
  float ArrivalRadius = 0;
  float Speed = 0;     // The speed where the curve's value is 1.
  float Duration = 0;  // The length of the curve in seconds. After that its end value is used.
  Curve SpeedCurve;
};
struct TransformTweenerConfiguration : Asset, TransformTweenerConfigurationFields {};

struct FloatingTextConfigurationFields {
  Ref<Tessarin::TransformTweenerConfiguration> TransformTweenerConfiguration;
  float FadeInTime = 0;
  float FadeOutTime = 0;
  float MaxAlphaTime = 0;
  float MinAlpha = 0;
  float MaxAlpha = 1;
};
struct FloatingTextConfiguration : Asset, FloatingTextConfigurationFields {};

// The path of a reward to its counter.
struct PositionTweenerConfigurationFields {
  enum class DooberTypes { TransformGlobal, TransformLocal, Rect2DLocal };  // The space in which it moves.
  enum class ControlTypes { DriveBySpeed, DriveByDuration };

  bool ShouldDisableOnCompletion = true;
  bool ShouldUpdateCurrencyOnCompletion = false;
  Curve SpeedCurve = {
      {{.outTangent = 0.02f, .outWeight = 0.49f}, {.time = 1, .value = 1, .inWeight = 0.17f}}};
  DooberTypes DooberType = DooberTypes::TransformGlobal;
  ControlTypes DooberControlType = ControlTypes::DriveBySpeed;
  float SpeedOrDuration = 1;
  Vec3 StartPosition;
  List<Vec3> Positions;  // The points of the path.
  float MinimumValue = 0;
  float MaximumValue = 0;
  bool HasMaximumValue = true;
  Text SoundEventToTrigger;
  Ref<Material> ParticleSystemMaterial;
};
struct PositionTweenerConfiguration : Template, PositionTweenerConfigurationFields {};
struct DooberDatabase : Database<PositionTweenerConfiguration> {};

}  // namespace Tessarin
