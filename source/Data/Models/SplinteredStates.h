#pragma once
#include "Data/Models/Missions.h"

namespace Tessarin {

// The backend stores the player's state in separate parts, such as one for each character and one for each
// mission's history. This is one part; TData is the type of its data.
template <class TData>
struct SplinteredState {
  Text userId;
  Text stateName;
  Text segment;
  Text objectId;             // Identifies the part among those of the same kind.
  std::int64_t version = 0;  // Grows with each change.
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
  double lastStaminaUse = 0;  // Unix seconds.
};
using CharacterSplinteredState = SplinteredState<CharacterServerData>;

// The player's level and experience, and those of each mastery by its id.
struct LevelableWithXp {
  std::int32_t level = 0;
  std::int32_t xp = 0;
};
struct PlayerServerData {
  LevelableWithXp sanctuary;
  Map<LevelableWithXp> masteries;
};
using PlayerSplinteredState = SplinteredState<PlayerServerData>;

// The player's results in a mission, whose id is the name of the part: one history for each period in which
// the mission was available.
struct MissionHistoryServerData {
  Map<MissionHistory> missionHistories;
};
using MissionHistorySplinteredState = SplinteredState<MissionHistoryServerData>;

// A mission that the backend has generated for this player.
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

  // Copies the part. An absent claimedDays becomes an empty one in the copy.
  WelcomeBackSplinteredState Clone() const {
    WelcomeBackSplinteredState copy = *this;
    if (!copy.data.claimedDays.present()) copy.data.claimedDays = noItems;
    return copy;
  }
};

struct SquadMissionsServerData {
  List<Text> activeSquadMissionIds;
  std::int64_t refreshTime = 0;  // Unix seconds.
};
using SquadMissionsSplinteredState = SplinteredState<SquadMissionsServerData>;

struct SubscriptionServerData {
  Map<double> endDatePerProvider = noItems;  // Unix seconds.
};
using SubscriptionSplinteredState = SplinteredState<SubscriptionServerData>;

// One side of an assignment: a character, or its task.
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
  bool isPredicted = false;  // This client has created it before the backend has confirmed it.
  using Fields =
      reflect::Derived<SplinteredState<AssignmentServerData>, &AssignmentSplinteredState::isPredicted>;
};

// The live events in which the player may take part, by their ids.
struct EventRequirementState {
  bool areRequirementsMet = false;
  std::int64_t startDate = 0;  // Unix seconds.
};
struct EventRequirementsServerData {
  Map<EventRequirementState> eventRequirementStates;
};
using EventRequirementsSplinteredState = SplinteredState<EventRequirementsServerData>;

}  // namespace Tessarin
