#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

// The places of the game. Links, messages and notifications use these names.
enum class ContextType : std::int32_t {
  Load,
  Reboot,
  WorldMap,
  Idle,
  Shop,
  Backpack,
  Inbox,
  Character,
  Event,
  MissionSelection,
  StandardMissionSetup,
  SquadMissionSetup,
  HeroSwap,
  CompanionSwap,
  MissionLaunchSetupDone,
  ChapterSelection,
  Challenges,
  Dinosaur,
  Gacha,
  Sanctuary,
  MapSettings,
  LaunchFTUEMission,
  WelcomeBack,
  SquadMissionList,
  SkipMissionState,
  Credits,
  Legal,
  News,
  None,
  AnonymousModeEnd,
};

// The place to which the game has to go.
struct StateContext {
  ContextType Type = ContextType::Load;
  Text Focus;  // The id of something in that place: an offer, a creature, a mission.
};

}  // namespace Tessarin
