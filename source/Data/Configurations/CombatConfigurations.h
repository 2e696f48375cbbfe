#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"
#include "engine/tweens/Ease.h"

// Settings for the displays and the controls of a fight. Durations are seconds, distances pixels.
namespace Tessarin {

// The numbers above characters that are hit or healed.
struct FloatingCombatTextConfigurationFields {
  Color NormalDamageColour = {0, 0, 0, 0};
  Color CriticalDamageColour = {0, 0, 0, 0};
  Color NormalHealingColour = {0, 1, 0, 1};
  Color CriticalHealingColour = {0, 1, 0, 1};
  std::int32_t NormalDamageTextSize = 100;
  std::int32_t CriticalDamageTextSize = 150;
  float FinalScaleSize = 1.3f;
  float DisplayDuration = 0.7f;
  float SecondsBetweenTextUpdates = 0.15f;
  float AccumulationDuration = 0.25f;  // Seconds during which further amounts are added to the same text.
  float FadeDuration = 0.2f;
  float FloatXMaxDistance = 50;
  float FloatYMinDistance = 150;
  float FloatYMaxDistance = 200;
  Ease MoveEase = Ease::Flash;
};
struct FloatingCombatTextConfiguration : Asset, FloatingCombatTextConfigurationFields {
 protected:
  void validate() override;
};

struct FloatingRewardTextConfigurationFields {
  Color RewardTextColor = {0, 0, 0, 0};
  std::int32_t RewardTextSize = 100;
  float FinalScaleSize = 1.3f;
  float DisplayDuration = 0.7f;
  float SecondsBetweenTextUpdates = 0.15f;
  float SecondsBetweenFloatingTexts = 0.65f;
  float FadeDuration = 0.2f;
  float FloatXMaxDistance = 50;
  float FloatYMinDistance = 150;
  float FloatYMaxDistance = 200;
  Ease MoveEase = Ease::Flash;
};
struct FloatingRewardTextConfiguration : Asset, FloatingRewardTextConfigurationFields {
 protected:
  void validate() override;
};

struct GlobalHealthBarDataFields {
  // Seconds until the second bar, behind the first one, has reached the same value.
  float SecondaryChangeDuration = 0;
  Color NormalHitColour = {0, 0, 0, 0};
  Color CriticalHitColour = {0, 0, 0, 0};
};
struct GlobalHealthBarData : Asset, GlobalHealthBarDataFields {};

struct JoystickConfigurationFields {
  float MaxRadiusInPixels = 100;
  float FirstZonePercentageOfMaxRadius = 10;
  float SecondZonePercentageOfMaxRadius = 85;
  float InputsDeadzoneInDegrees = 2;
  float MinJoystickFollowSpeed = 10;
  float MaxJoystickFollowSpeed = 9000;
};
struct JoystickConfiguration : Asset, JoystickConfigurationFields {};

}  // namespace Tessarin
