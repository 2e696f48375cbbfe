#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Models/SplinteredStates.h"
#include "GameData/SquadMissions.h"
#include "framework/NetworkService/Request.h"

namespace DataModels {
struct ActionParameters;
struct GameContent;
}  // namespace DataModels
namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class BackendCore;
class GameDefinitions;
class IPlayerState;
class UserDataController;

// A character that a squad mission requires, in its state at the time of creation.
struct SquadCharacterState {
  // Absent when the player doesn't own the character.
  std::optional<CharacterSplinteredState> UnlockedCharacterState;
  std::optional<ActionInstance> ActionAssignedToCharacter;  // The action with which the character is busy.
  List<bool> RequirementEvaluations;
  Text RequirementFailureLocKey;
  bool IsPlayable = false;  // The player owns the character, and it meets the requirements and isn't busy.
};

// The data of a squad mission for a screen, at the time of creation.
struct ActiveSquadMission {
  const SquadMission* Data = nullptr;
  const ActionDefinition* ActionData = nullptr;
  std::optional<ActionInstance> Action;           // Absent until the mission is started.
  Map<SquadCharacterState> SquadCharacterStates;  // By the character's definition id.
};

}  // namespace Tessarin

// Squad missions run on the backend as actions of one queue. During that time their characters are busy. A
// character is first assigned to the squad mission, by a prediction of the client, and then to its action, by
// the backend.
//
// Pointers into the player's data are valid until it changes. A queue may be null, when the player has none
// yet.
namespace Tessarin::SquadMissionUtils {

inline constexpr const char* kSquadMissionsQueueDefinitionId = "Squad_Missions_Queue";
inline constexpr const char* kCharacterAssigneeType = "character";
inline constexpr const char* kSquadMissionAssignmentType = "squadMission";
inline constexpr const char* kActionAssignmentType = "action";

// Returns the prices for skipping.
const ActionParameters& GetMissionActionParameters(const GameDefinitions& gameData);
const ActionQueueInstance* GetDefaultActionQueue(const UserDataController& userData);
const ActionInstance* GetActionForMission(const ActionQueueInstance* actionQueue, std::string_view missionId);
bool IsMissionActionPredictedToBegin(const std::string& missionId, const UserDataController& userData);
// Whether any were running when this device first received the player's queue.
bool WereSquadMissionsInProgressOnInitialBoot();

// Whether a squad whose action ends then is back. Its characters stay busy until its rewards are collected.
bool IsBack(double endDate, const Aldoran::Vantor::Time::VantorTime& time);

// Returns the key of what the player has to do before there are any squad missions for him, or an empty text.
Text FindLock(const IPlayerState& player, const GameContent& content);
// Returns when new ones come, in Unix seconds, or 0 while there are none for him.
std::int64_t GetNextRefreshTime(const UserDataController& userData, const GameContent& content);

// ---- Busy characters, identified by the objectId of their state.

bool IsCharacterAvailable(const CharacterSplinteredState& characterState, const UserDataController& userData);
// Appends to the list. Returns false when no character has been assigned in this session.
bool TryFillWithAllAssignedCharacters(const UserDataController& userData, List<Text>& listToFill);
const ActionInstance* GetActionAssignedToCharacter(const CharacterSplinteredState& characterState,
                                                   const UserDataController& userData,
                                                   const ActionQueueInstance* actionQueue);
// Replaces the content of the list with the actions of these characters, each only once.
void FillWithActionsAssignedToCharacters(const std::vector<const CharacterSplinteredState*>& charactersStates,
                                         const UserDataController& userData,
                                         const ActionQueueInstance* actionQueue,
                                         std::vector<const ActionInstance*>& listToFill);
// Returns the characters that are assigned to the action, which may be null, or to the squad mission; the
// hero comes first. Absent when no character has been assigned in this session.
List<CharacterSplinteredState> GetCharactersAssignedToAction(const ActionInstance* action,
                                                             const UserDataController& userData,
                                                             const GameDefinitions& gameData,
                                                             std::string_view missionId);
// Replaces the content with the end of each busy character's action. The end is absent while the start is
// only predicted.
void FillBusyEndDatesByCharacterId(Map<std::optional<double>>& outDictionary,
                                   const ActionQueueInstance* actionQueue,
                                   const UserDataController& userData);

// ---- Requirements and rewards of a squad mission.

bool HasAnySlotRequirementforSlotId(const List<SlotRequirement>& slotRequirements, std::int32_t slotId);
// By the characters' definition ids, in the order of the mission's requirements.
Map<SquadCharacterState> GetSquadCharacterData(const SquadMission& missionData,
                                               const UserDataController& userData,
                                               const GameContent& gameContent);
// Returns null when the content lacks the mission or its action.
std::shared_ptr<const ActiveSquadMission> MakeActiveSquadMission(std::string_view missionId,
                                                                 const UserDataController& userData,
                                                                 const GameDefinitions& gameData);
// Replaces the content of the two lists: with the action's rewards, increased by the player's subscriptions,
// and with the sources of those perks.
void ApplyVIPPerksToSquadMission(const SquadMission& missionData, List<Reward>& rewards,
                                 List<Text>& perkSources, const IPlayerState& player,
                                 const GameDefinitions& gameData);

// ---- Requests.

// While a refresh is being sent, another call ends at once.
Task<> GetSquadMissionsRequestAsync(Ref<BackendCore> backendCore);
// Until the backend has answered, the mission is shown as starting and its characters as busy.
Task<Aldoran::Network::RequestState> SendStartMissionRequestAsync(SquadMission squadMission,
                                                                  Ref<UserDataController> userData,
                                                                  Ref<BackendCore> backendCore);
// An instant claim skips the remaining time for its price, or after an advert.
Task<Aldoran::Network::RequestState> SendClaimMissionRequestAsync(ActionInstance action, bool useInstantClaim,
                                                                  Ref<UserDataController> userData,
                                                                  Ref<BackendCore> backendCore, bool useAd);

}  // namespace Tessarin::SquadMissionUtils
