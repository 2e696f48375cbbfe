#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/reflection/Map.h"

// Settings of the world map. Times and durations are seconds.
namespace Tessarin {

// The paths between missions.
struct PathBetweenNodesConfigurationFields {
  Map<Color> UnlockedColors;  // By the type of the chapter; those of events have the key "Event".
  Color LockedColor = {0, 0, 0, 0};
  float LineWidthMultiplier = 0.05f;
};
struct PathBetweenNodesConfiguration : Asset, PathBetweenNodesConfigurationFields {};

// The missions that are still locked.
struct NodeConfigurationFields {
  bool ShouldShowNotifiers = false;
  float TriggerRequirementsFadeAfterSeconds = 1;
  float RequirementsTextFadeDurationSeconds = 0.5f;
};
struct NodeConfiguration : Asset, NodeConfigurationFields {};

// The currencies in the header of the map or another screen.
struct CurrencyConfiguration {
  enum class Type { Currency, Stamina };

  Text CurrencyId;
  Type WidgetType = Type::Currency;
};
struct WorldMapHeaderConfigurationFields {
  enum class BackgroundType { None, FullBanner, RightSideOnly };

  bool IsTitleEnabled = false;
  bool IsInboxEnabled = false;
  bool IsSettingsEnabled = false;
  bool IsWelcomeBackEnabled = false;
  bool IsNewsEnabled = false;
  bool IsPlayerLevelWidgetEnabled = false;
  bool IsEventCurrencyOverrideSupported = false;
  BackgroundType SelectedBackgroundType = BackgroundType::FullBanner;
  List<CurrencyConfiguration> CurrencyConfigs;  // From left to right.
};
struct WorldMapHeaderConfiguration : Asset, WorldMapHeaderConfigurationFields {};

// The steps when a mission is unlocked: when each begins, and how it looks.
struct WorldMapMissionUnlockSequenceConfigurationFields {
  float NodeCompleteTriggerTime = 0;
  float CameraZoomOutTriggerTime = 0;
  float CameraPanTriggerTime = 0;
  float PathFillTriggerTime = 0;
  float NodeUnlockTriggerTime = 0;
  Curve CameraZoomOutAnimationCurve;
  float CameraZoomOutDuration = 0;
  Curve CameraPanAnimationCurve;
  float CameraPanDuration = 0;
  Curve PathFillAnimationCurve;
  float PathFillDuration = 0;
};
struct WorldMapMissionUnlockSequenceConfiguration : Asset,
                                                    WorldMapMissionUnlockSequenceConfigurationFields {};

struct WorldMapCameraConfigurationFields {
  bool ConstrainCameraToMap = true;
  // Units per second. A map that is released at this speed or more keeps gliding.
  float MinSpeedToTriggerCameraEasing = 10;
  float EaseOutDurationSeconds = 0.5f;  // The real duration may differ slightly.
  float EaseOutEndSpeed = 0.1f;         // Below this speed the camera stops.
  float DefaultFixedHeight = 6;
  float ZoomedHeight = 3;
  Curve DefaultZoomAnimationCurve;
  float DefaultZoomDurationSeconds = 0.5f;  // The real duration may differ slightly.
  Curve DefaultLookAtAnimationCurve;
  float DefaultLookAtDurationSeconds = 0.5f;  // The real duration may differ slightly.
};
struct WorldMapCameraConfiguration : Asset, WorldMapCameraConfigurationFields {};

}  // namespace Tessarin
