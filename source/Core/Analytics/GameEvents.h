#pragma once
#include "framework/Vantor/Analytics/IEvent.h"

// The analytics events of the game. The names of the members are those that the backend expects.
namespace Tessarin {

using Aldoran::Vantor::Analytics::BaseEvent;
using Aldoran::Vantor::Analytics::EventType;

struct AgeGateResponseEventData {
  static constexpr EventType type{"age_gate_response", 0};
  Text age;
};
struct AgeGateResponseEvent final : BaseEvent<AgeGateResponseEventData> {
  explicit AgeGateResponseEvent(int ageEntered);  // The exact age of children is not sent.
};

// The player's answer when the phone asks whether he may be tracked.
struct ATTResponseEventData {
  static constexpr EventType type{"att_response", 0};
  Text allow_att;
};
using ATTResponseEvent = BaseEvent<ATTResponseEventData>;

struct CustomerSupportRedirectEventData {
  static constexpr EventType type{"cs_redirect", 0};
  std::int32_t rating = 0;
};
using CustomerSupportRedirectEvent = BaseEvent<CustomerSupportRedirectEventData>;

struct DebugMenuInstantiatedEventData {
  static constexpr EventType type{"debugmenu_instantiated", 0};
};
using DebugMenuInstantiatedEvent = BaseEvent<DebugMenuInstantiatedEventData>;

// The player has opened the game through a notification.
struct DeeplinkUsedEventData {
  static constexpr EventType type{"deeplink_used", 0};
  Text deeplink_name;  // The name of the notification.
  Text destination;
};
using DeeplinkUsedEvent = BaseEvent<DeeplinkUsedEventData>;

// A step of the tutorial.
struct FTUEStepEventData {
  static constexpr EventType type{"aldoran_first_time_user_experience", 1};
  Text step_name;
  Text ftue_sequence;
  std::int32_t ftue_version = 0;  // Set by the event.
};
struct FTUEStepEvent final : BaseEvent<FTUEStepEventData> {
  static constexpr std::int32_t FTUEVersion = 3;
  explicit FTUEStepEvent(FTUEStepEventData data);
};

struct GachaEventData {
  static constexpr EventType type{"gacha_opened", 0};
  Text gacha_name;    // The group of the crate's rewards.
  Text gacha_origin;  // Where the player has got the crate.
};
using GachaEvent = BaseEvent<GachaEventData>;

struct GameplayActionEventData {
  static constexpr EventType type{"gameplay_action", 1};
  static constexpr const char* UnknownCharacter = "Unknown";
  Text mission_id;  // Identifies this single run.
  Text action;      // One of the GameplayActions.
  Text character;   // The character that has done it.
  Text recipient;   // The character to which it was done; usually absent.
};
struct GameplayActionEvent final : BaseEvent<GameplayActionEventData> {
  using BaseEvent::BaseEvent;

  struct GameplayActions {
    static constexpr const char *RoomCleared = "room_cleared", *PickUpHealth = "pickup_health",
                                *PickUpHC = "pickup_hc", *PickUpSC = "pickup_sc",
                                *PickUpDinoXP = "pickup_dino_xp", *PickUpHandlerXP = "pickup_handler_xp",
                                *PickUpBlueprint = "pickup_blueprint", *PickUpDNA = "pickup_dna",
                                *PickUpGachaKey = "pickup_gacha_key", *PlayerKilled = "player_killed",
                                *CompanionKilled = "companion_killed", *AbilityUsed = "ability_used";
    static std::string GetEnemyDefeated(const std::string& faction, const std::string& charType) {
      return faction + '_' + charType + "_defeated";
    }
  };
};

// The player wants something that he can't afford.
struct MissingResourceEventData {
  static constexpr EventType type{"missing_resource", 0};
  Text resource_name;
  std::int32_t missing_resource_qty = 0;
};
using MissingResourceEvent = BaseEvent<MissingResourceEventData>;

struct ObjectiveContributedEventData {
  static constexpr EventType type{"mission_objective_contribute", 0};
  Text mission_id;  // The id of the mission's definition.
  Text objective_id;
  bool is_mandatory = false;
  std::int32_t step_num = 0;
  std::int32_t final_steps = 0;
};
using ObjectiveContributedEvent = BaseEvent<ObjectiveContributedEventData>;

enum class RejectReason { Inappropriate, Duplicate, None };
struct PlayerChangeNameEventData {
  static constexpr EventType type{"player_name_change", 1};
  bool name_accepted = false;
  Text reject_reason;
};
struct PlayerChangeNameEvent final : BaseEvent<PlayerChangeNameEventData> {
  PlayerChangeNameEvent(bool nameAccepted, RejectReason rejectReason);
};

struct RateAppResponseEventData {
  static constexpr EventType type{"rate_app_response", 0};
  Text source;
  Text response;
};
struct RateAppResponseEvent final : BaseEvent<RateAppResponseEventData> {
  using BaseEvent::BaseEvent;

  struct Source {
    static constexpr const char *NativeSource = "Native", *PrePromptSource = "Pre-prompt";
  };
  struct Response {
    static constexpr const char *Positive = "Positive", *Negative = "Negative", *Closed = "Closed";
  };
};

struct SettingsChangedEventData {
  static constexpr EventType type{"settings_change", 0};
  Text setting_name;
  Text new_value;
};
using SettingsChangeEvent = BaseEvent<SettingsChangedEventData>;

// The hero has reached a waypoint of a mission.
struct WaypointEventData {
  static constexpr EventType type{"mission_waypoint", 1};
  std::int32_t waypoint_number = 0;  // Counted from 1.
  std::int32_t total_waypoints = 0;
  Text mission_id;
};
using WaypointEvent = BaseEvent<WaypointEventData>;

}  // namespace Tessarin
