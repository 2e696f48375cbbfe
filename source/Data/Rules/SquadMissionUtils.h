#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Models/SplinteredStates.h"
#include "GameData/SquadMissions.h"
#include "framework/NetworkService/Request.h"

namespace DataModels {
struct ActionParameters;
struct GameContent;
}  // namespace DataModels

namespace Tessarin {

class BackendCore;
class GameDefinitions;
class IPlayerState;
class UserDataController;

// One of the characters that a squad mission asks for, as it was when this was made.
struct SquadCharacterState {
  std::optional<CharacterSplinteredState> UnlockedCharacterState;  // Empty when the player doesn't own it.
  std::optional<ActionInstance> ActionAssignedToCharacter;         // What it is busy with.
  List<bool> RequirementEvaluations;
  Text RequirementFailureLocKey;
  bool IsPlayable = false;  // Owned, good enough and free.
};

// What a screen shows of a squad mission, as it was when this was made.
struct ActiveSquadMission {
  const SquadMission* Data = nullptr;
  const ActionDefinition* ActionData = nullptr;
  std::optional<ActionInstance> Action;           // Empty: it has not been started.
  Map<SquadCharacterState> SquadCharacterStates;  // By the character's definition id.
};

}  // namespace Tessarin

// Squad missions run on the backend as actions of one queue, while their characters are busy. A character is first
// assigned to the squad mission, by a prediction, and then by the backend to its action.
//
// Pointers into the player's data are valid until that changes. A queue may be null: the player has none yet.
namespace Tessarin::SquadMissionUtils {

inline constexpr const char* kSquadMissionsQueueDefinitionId = "Squad_Missions_Queue";
inline constexpr const char* kCharacterAssigneeType = "character";
inline constexpr const char* kSquadMissionAssignmentType = "squadMission";
inline constexpr const char* kActionAssignmentType = "action";

// The price of skipping.
const ActionParameters& GetMissionActionParameters(const GameDefinitions& gameData);
const ActionQueueInstance* GetDefaultActionQueue(const UserDataController& userData);
const ActionInstance* GetActionForMission(const ActionQueueInstance* actionQueue, std::string_view missionId);
bool IsMissionActionPredictedToBegin(const std::string& missionId, const UserDataController& userData);
// Whether any were running when this device first met the player's queue.
bool WereSquadMissionsInProgressOnInitialBoot();

// ---- Who is busy. Characters are named by the objectId of their state.

bool IsCharacterAvailable(const CharacterSplinteredState& characterState, const UserDataController& userData);
// Appends them. False when no character has been assigned in this session.
bool TryFillWithAllAssignedCharacters(const UserDataController& userData, List<Text>& listToFill);
const ActionInstance* GetActionAssignedToCharacter(const CharacterSplinteredState& characterState,
                                                   const UserDataController& userData,
                                                   const ActionQueueInstance* actionQueue);
// Replaces the content with the actions of these characters, each once.
void FillWithActionsAssignedToCharacters(const std::vector<const CharacterSplinteredState*>& charactersStates,
                                         const UserDataController& userData,
                                         const ActionQueueInstance* actionQueue,
                                         std::vector<const ActionInstance*>& listToFill);
// Those that are assigned to the action, which may be null, or to the squad mission; the hero comes first. Absent when
// no character has been assigned in this session.
List<CharacterSplinteredState> GetCharactersAssignedToAction(const ActionInstance* action,
                                                             const UserDataController& userData,
                                                             const GameDefinitions& gameData,
                                                             std::string_view missionId);
// Replaces the content with the end of each busy character's action; there is no end yet while its start is predicted.
void FillBusyEndDatesByCharacterId(Map<std::optional<double>>& outDictionary,
                                   const ActionQueueInstance* actionQueue,
                                   const UserDataController& userData);

// ---- What a squad mission asks and gives.

bool HasAnySlotRequirementforSlotId(const List<SlotRequirement>& slotRequirements, std::int32_t slotId);
// By the characters' definition ids, in the order in which the mission asks for them.
Map<SquadCharacterState> GetSquadCharacterData(const SquadMission& missionData,
                                               const UserDataController& userData,
                                               const GameContent& gameContent);
// Null when the content has no such mission, or not its action.
std::shared_ptr<const ActiveSquadMission> MakeActiveSquadMission(std::string_view missionId,
                                                                 const UserDataController& userData,
                                                                 const GameDefinitions& gameData);
// Replaces the lists' content with the action's rewards as the player's subscriptions raise them, and with the sources
// of those perks.
void ApplyVIPPerksToSquadMission(const SquadMission& missionData, List<Reward>& rewards,
                                 List<Text>& perkSources, const IPlayerState& player,
                                 const GameDefinitions& gameData);

// ---- Requests.

// While a refresh is under way, another one ends at once.
Task<> GetSquadMissionsRequestAsync(Ref<BackendCore> backendCore);
// The mission shows as starting and its characters as busy until the backend has answered.
Task<Aldoran::Network::RequestState> SendStartMissionRequestAsync(SquadMission squadMission,
                                                                  Ref<UserDataController> userData,
                                                                  Ref<BackendCore> backendCore);
// An instant claim skips what is left of the time, for its price or after an advert.
Task<Aldoran::Network::RequestState> SendClaimMissionRequestAsync(ActionInstance action, bool useInstantClaim,
                                                                  Ref<UserDataController> userData,
                                                                  Ref<BackendCore> backendCore, bool useAd);

}  // namespace Tessarin::SquadMissionUtils
