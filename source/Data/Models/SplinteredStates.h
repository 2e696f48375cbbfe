#pragma once
#include "Data/Models/Missions.h"

namespace Tessarin {

// One of the parts in which the backend keeps the player's state: a character, a mission's history. TData is
// what this kind of part says.
template <class TData>
struct SplinteredState {
  Text userId;
  Text stateName;
  Text segment;
  Text objectId;             // Tells the parts of one kind apart.
  std::int64_t version = 0;  // Rises with every change.
  std::optional<std::int64_t> schemaVersion;
  TData data;
};

// A character that the player owns.
struct CharacterEquipmentData {
  Text id;
  std::int32_t level = 0;
};
struct CharacterServerData {
  std::int32_t rank = 0;
  List<CharacterEquipmentData> equipments;
  Id<Character> definitionId;
  std::int32_t level = 0;
  std::int32_t stamina = 0;
  double lastStaminaUse = 0;  // In Unix seconds.
};
using CharacterSplinteredState = SplinteredState<CharacterServerData>;

// How far the player has come, and in each mastery by its id.
struct LevelableWithXp {
  std::int32_t level = 0;
  std::int32_t xp = 0;
};
struct PlayerServerData {
  LevelableWithXp sanctuary;
  Map<LevelableWithXp> masteries;
};
using PlayerSplinteredState = SplinteredState<PlayerServerData>;

// What the player has done in the mission that the part is named after: one history for each period in which it
// could be played.
struct MissionHistoryServerData {
  Map<MissionHistory> missionHistories;
};
using MissionHistorySplinteredState = SplinteredState<MissionHistoryServerData>;

// A mission that the backend has made for this player.
struct GeneratedMissionServerData {
  Id<Mission> identifier;
  Text type;
  GeneratedMissionDifficultyData difficulty;
  BiomeLocation biomeLocation;
  List<Requirement> requirements;
  TagObjectives tagObjective;
};
using GeneratedMissionSplinteredState = SplinteredState<GeneratedMissionServerData>;

struct AdWatchedServerData {
  std::int32_t amount = 0;  // The number of adverts watched.
};
using AdWatchedSplinteredState = SplinteredState<AdWatchedServerData>;

// A calendar of gifts for a player who has come back. Its times are Unix seconds.
struct WelcomeBackDay {
  std::int64_t claimedTimestamp = 0;
  bool wasCaughtUp = false;
};
struct WelcomeBackServerData {
  std::int64_t originTimestamp = 0;
  std::int64_t currentCalendarTimestamp = 0;
  Map<WelcomeBackDay> claimedDays;  // By the day's index.
  bool isOwned = false;
};
struct WelcomeBackSplinteredState : SplinteredState<WelcomeBackServerData> {
  using Fields = reflect::Derived<SplinteredState<WelcomeBackServerData>>;

  // Unlike a plain copy, it has an empty claimedDays where the backend has sent none.
  WelcomeBackSplinteredState Clone() const {
    WelcomeBackSplinteredState copy = *this;
    if (!copy.data.claimedDays.present()) copy.data.claimedDays = noItems;
    return copy;
  }
};

struct SquadMissionsServerData {
  List<Text> activeSquadMissionIds;
  std::int64_t refreshTime = 0;  // In Unix seconds.
};
using SquadMissionsSplinteredState = SplinteredState<SquadMissionsServerData>;

struct SubscriptionServerData {
  Map<double> endDatePerProvider = noItems;  // In Unix seconds.
};
using SubscriptionSplinteredState = SplinteredState<SubscriptionServerData>;

// Who is at which work.
struct AssignmentParty {
  Text id;
  Text type;

  friend bool operator==(const AssignmentParty&, const AssignmentParty&) = default;
};
struct AssignmentServerData {
  AssignmentParty assignee;
  AssignmentParty assignment;
};
struct AssignmentSplinteredState : SplinteredState<AssignmentServerData> {
  bool isPredicted = false;  // Made by this client, before the backend has confirmed it.
  using Fields =
      reflect::Derived<SplinteredState<AssignmentServerData>, &AssignmentSplinteredState::isPredicted>;
};

// Which live events the player may take part in, by their ids.
struct EventRequirementState {
  bool areRequirementsMet = false;
  std::int64_t startDate = 0;  // In Unix seconds.
};
struct EventRequirementsServerData {
  Map<EventRequirementState> eventRequirementStates;
};
using EventRequirementsSplinteredState = SplinteredState<EventRequirementsServerData>;

}  // namespace Tessarin
