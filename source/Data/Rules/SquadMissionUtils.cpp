/*
 * Answers what the screens ask about squad missions and sends the requests to refresh, start and
 * claim them. A mission that has begun is an action in one particular queue, and each of its
 * characters has an assignment that names the action or, before the action is known, the mission.
 * Most queries join these two tables, by the action's instanceId and the character's objectId.
 * Starting a mission predicts the action and the assignments before the request goes out and
 * resolves them when it ends. The pointers that the queries return lead into the player's data and
 * are meant for immediate use.
 */
#include "Data/Rules/SquadMissionUtils.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/AssignmentsDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Missions.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "GameData/Actions.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/frame/Static.h"
#include "engine/text/Format.h"

namespace Tessarin::SquadMissionUtils {
namespace {

// The core of the session whose refresh is being sent. A refresh from before a reboot doesn't block the new
// session.
Static<Ref<BackendCore>> sRefreshingCore;

// By the character's objectId. Absent when no character has been assigned yet.
const AssignmentsDataController::ById& GetCharacterAssignments(const UserDataController& userData) {
  // The function returns a reference, so the substitute has to outlive the call.
  static const AssignmentsDataController::ById absent;
  const auto* assignments =
      userData.GetAssignmentsDataController().GetAssignmentsPerAssigneeType().find(kCharacterAssigneeType);
  return assignments ? *assignments : absent;
}

// Accepts a null queue, so callers can pass on the result of GetDefaultActionQueue without a
// check.
const ActionInstance* FindAction(const ActionQueueInstance* actionQueue, const Text& instanceId) {
  if (actionQueue)
    for (const ActionInstance& action : actionQueue->actions)
      if (action.instanceId == instanceId) return &action;
  return nullptr;
}

// The owned characters are keyed by definition id while assignments use the objectId, so this has
// to search.
const CharacterSplinteredState* FindOwnedCharacter(const UserDataController& userData, const Text& objectId) {
  for (const auto& [definitionId, character] : userData.GetOwnedCharacters())
    if (character.objectId == objectId) return &character;
  return nullptr;
}

}  // namespace

const ActionParameters& GetMissionActionParameters(const GameDefinitions& gameData) {
  return gameData.GetGameContent().GetActionParameters();
}

// One set whose requirements are met is enough to open the squad missions, and the result is then
// empty. Otherwise it is the first failure key that isn't empty. If set A fails with "a" and set B
// with "b", the result is "a"; if B is met, it is "". Without any sets it is empty too.
Text FindLock(const IPlayerState& player, const GameContent& content) {
  Text lock;
  for (const auto& [id, set] : content.SquadMissionSets) {
    // A fresh key for each set, so that one set's reason can't be taken for the next one's.
    Text failureKey;
    if (RequirementsUtils::Evaluate(set.requirements, player, content, &failureKey)) return "";
    if (lock.empty()) lock = failureKey;
  }
  return lock;
}

std::int64_t GetNextRefreshTime(const UserDataController& userData, const GameContent& content) {
  // While the squad missions are locked there is no refresh to wait for, which 0 stands for.
  return FindLock(userData, content).empty() ? userData.GetSquadMissionsDataController().GetNextRefreshTime()
                                             : 0;
}

// Queues are keyed by something other than their definition, so the first one with the right
// definition is taken. Null if the player has none.
const ActionQueueInstance* GetDefaultActionQueue(const UserDataController& userData) {
  for (const auto& [id, queue] : userData.GetActionQueuesDataController().GetActionQueues())
    if (queue.definitionId == kSquadMissionsQueueDefinitionId) return &queue;
  return nullptr;
}

const ActionInstance* GetActionForMission(const ActionQueueInstance* actionQueue,
                                          std::string_view missionId) {
  // An action keeps the mission it was started for as the owner in its custom data. A null queue
  // counts as a queue without actions.
  if (actionQueue)
    for (const ActionInstance& action : actionQueue->actions)
      if (action.customData.owner.id == missionId) return &action;
  return nullptr;
}

bool IsMissionActionPredictedToBegin(const std::string& missionId, const UserDataController& userData) {
  // True between the prediction in SendStartMissionRequestAsync and its resolution, unless another
  // caller predicts the same action.
  return userData.GetActionQueuesDataController().IsActionPredictedToBegin(kSquadMissionsQueueDefinitionId,
                                                                           missionId);
}

bool WereSquadMissionsInProgressOnInitialBoot() {
  const std::string key =
      format(Constants::PlayerPrefStrings::kActionQueueCountOnInitialBoot, kSquadMissionsQueueDefinitionId);
  // A count that was never stored reads as 0, so the answer is then false.
  return KeyValueStoreUtils::GetInt(key, 0) > 0;
}

bool IsBack(double endDate, const Aldoran::Vantor::Time::VantorTime& time) {
  // Countdowns know whole seconds only, and both have to agree.
  return VantorTimeExtensions::SecondsUntil(time, std::ceil(endDate)) <= 0;
}

bool IsCharacterAvailable(const CharacterSplinteredState& characterState,
                          const UserDataController& userData) {
  // Any assignment makes a character unavailable, whatever its type, including one that is only
  // predicted.
  return !GetCharacterAssignments(userData).contains(characterState.objectId);
}

// Appends to the list without clearing it. The return value tells whether the table of assignments
// exists, not whether anything was added: an existing but empty table gives true.
bool TryFillWithAllAssignedCharacters(const UserDataController& userData, List<Text>& listToFill) {
  const auto& assignments = GetCharacterAssignments(userData);
  for (const auto& [objectId, assignment] : assignments) listToFill.push_back(objectId);
  return assignments.present();
}

// Null for a character without an assignment, and also if the assignment's id matches no action in
// the queue. That is normal for a mission that is just starting, whose assignment carries the
// mission's id.
const ActionInstance* GetActionAssignedToCharacter(const CharacterSplinteredState& characterState,
                                                   const UserDataController& userData,
                                                   const ActionQueueInstance* actionQueue) {
  const AssignmentSplinteredState* assigned = GetCharacterAssignments(userData).find(characterState.objectId);
  return assigned ? FindAction(actionQueue, assigned->data.assignment.id) : nullptr;
}

void FillWithActionsAssignedToCharacters(const std::vector<const CharacterSplinteredState*>& charactersStates,
                                         const UserDataController& userData,
                                         const ActionQueueInstance* actionQueue,
                                         std::vector<const ActionInstance*>& listToFill) {
  listToFill.clear();
  for (const CharacterSplinteredState* character : charactersStates) {
    const ActionInstance* action = GetActionAssignedToCharacter(*character, userData, actionQueue);
    // The members of a squad share one action, which must be listed once. Three characters on two
    // missions give two actions, in the order in which they are first met.
    if (action && std::ranges::count(listToFill, action) == 0) listToFill.push_back(action);
  }
}

// Collects the squad of an action, of a mission or of both, heroes first. Pass a null action for a
// mission whose action doesn't exist yet.
List<CharacterSplinteredState> GetCharactersAssignedToAction(const ActionInstance* action,
                                                             const UserDataController& userData,
                                                             const GameDefinitions& gameData,
                                                             std::string_view missionId) {
  const auto& assignments = GetCharacterAssignments(userData);
  if (!assignments.present()) return {};
  List<CharacterSplinteredState> squad = noItems;
  for (const auto& [objectId, assigned] : assignments) {
    const AssignmentParty& task = assigned.data.assignment;
    // The first test finds the squad of a running action, the second one the squad that was
    // assigned to the mission itself, as the prediction at the start does.
    const bool belongs = (action && task.id == action->instanceId) ||
                         (task.type == kSquadMissionAssignmentType && task.id == missionId);
    const CharacterSplinteredState* character = belongs ? FindOwnedCharacter(userData, objectId) : nullptr;
    // An assignment can name a character that isn't among the owned ones; it is left out.
    if (!character) continue;
    const bool isHero = gameData.GetGameContent().Characters.at(character->data.definitionId).type ==
                        Constants::CharacterTypes::kHero;
    // Heroes go to the front and the others to the end: companion A, hero B and companion C become
    // B, A, C. Several heroes end up in reverse order.
    squad.insert(isHero ? squad.begin() : squad.end(), *character);
  }
  return squad;
}

// Fills the map by objectId with three possible answers. No entry means that no squad mission or
// known action holds the character, an empty value means busy without a known end, and a number is
// the end date of the action.
void FillBusyEndDatesByCharacterId(Map<std::optional<double>>& outDictionary,
                                   const ActionQueueInstance* actionQueue,
                                   const UserDataController& userData) {
  outDictionary.clear();
  for (const auto& [objectId, assigned] : GetCharacterAssignments(userData)) {
    const AssignmentParty& task = assigned.data.assignment;
    // Such an assignment names the mission and not an action, so there is no end date to read.
    if (task.type == kSquadMissionAssignmentType) outDictionary[objectId] = std::nullopt;
    if (task.type != kActionAssignmentType) continue;
    // If the queue doesn't have the action, the character gets no entry.
    if (const ActionInstance* action = FindAction(actionQueue, task.id))
      outDictionary[objectId] = action->computedEndDate;
  }
}

bool HasAnySlotRequirementforSlotId(const List<SlotRequirement>& slotRequirements, std::int32_t slotId) {
  return std::ranges::count(slotRequirements, slotId, &SlotRequirement::slotId) > 0;
}

// Every character that the mission asks for gets an entry, so that a screen can show those the
// player lacks too. Their state keeps its default values.
Map<SquadCharacterState> GetSquadCharacterData(const SquadMission& missionData,
                                               const UserDataController& userData,
                                               const GameContent& gameContent) {
  Map<SquadCharacterState> squad = noItems;
  for (const auto& [characterId, requirements] : missionData.dinoRequirements) {
    SquadCharacterState& state = squad[characterId] = {};
    const CharacterSplinteredState* owned = userData.GetOwnedCharacters().find(characterId);
    if (!owned) continue;
    state.UnlockedCharacterState = *owned;
    if (const ActionInstance* action =
            GetActionAssignedToCharacter(*owned, userData, GetDefaultActionQueue(userData)))
      state.ActionAssignedToCharacter = *action;
    // The requirements have to be evaluated first, because that call also fills in the failure key
    // and the single evaluations. With the availability first, a character on another mission
    // would show none of them.
    state.IsPlayable =
        RequirementsUtils::DeepEvaluate(requirements, *owned, gameContent, userData,
                                        state.RequirementFailureLocKey, state.RequirementEvaluations) &&
        IsCharacterAvailable(*owned, userData);
  }
  return squad;
}

// Gathers what a screen needs about one mission. Null if the content doesn't know the mission or
// its action definition. The result points to both definitions, so it must not be used after the
// game data is gone.
std::shared_ptr<const ActiveSquadMission> MakeActiveSquadMission(std::string_view missionId,
                                                                 const UserDataController& userData,
                                                                 const GameDefinitions& gameData) {
  const GameContent& content = gameData.GetGameContent();
  const SquadMission* mission = content.SquadMissions.find(missionId);
  const ActionDefinition* action =
      mission ? gameData.GetActionDefinitions().find(mission->actionId) : nullptr;
  if (!action) return nullptr;
  const auto active = std::make_shared<ActiveSquadMission>();
  active->Data = mission;
  active->ActionData = action;
  // Action stays unset as long as the queue has no action for this mission.
  if (const ActionInstance* running = GetActionForMission(GetDefaultActionQueue(userData), missionId))
    active->Action = *running;
  active->SquadCharacterStates = GetSquadCharacterData(*mission, userData, content);
  return active;
}

void ApplyVIPPerksToSquadMission(const SquadMission& missionData, List<Reward>& rewards,
                                 List<Text>& perkSources, const IPlayerState& player,
                                 const GameDefinitions& gameData) {
  // Unlike MakeActiveSquadMission, this requires that the mission's action is defined.
  const ActionDefinition& action = gameData.GetActionDefinitions().at(missionData.actionId);
  // Both output lists are overwritten. Starting again from the defined rewards keeps a second call
  // from applying the perks twice.
  rewards = action.rewards;
  perkSources = {"SquadMission"};
  for (const Text& source : action.customData.perkSources) perkSources.push_back(source);
  RewardsUtils::ApplySubscriptionPerks(rewards, gameData.GetGameContent().VIPs, perkSources, player);
}

Task<> GetSquadMissionsRequestAsync(Ref<BackendCore> backendCore) {
  // Returns at once instead of waiting for the refresh that is under way, so the caller can't rely
  // on new data afterwards.
  if (*sRefreshingCore == backendCore) co_return;
  // Created before the core is marked: if this throws, no mark is left behind that would block
  // later refreshes.
  const auto request = backendCore->CreateRequest<GetSquadMissionsRequest>();
  *sRefreshingCore = backendCore;
  // Runs on failure too, so that the next refresh isn't blocked. The comparison matters after a
  // reboot: the old core's request may end while the new core is marked, and must not clear that
  // mark.
  const OnExit done{[&] {
    if (*sRefreshingCore == backendCore) *sRefreshingCore = nullptr;
  }};
  co_await backendCore->ManagedSend(request);
}

// Starts a mission and shows it as started while the request is on its way. The parameters are
// taken by value because the coroutine still needs them after it has been suspended.
Task<Network::RequestState> SendStartMissionRequestAsync(SquadMission squadMission,
                                                         Ref<UserDataController> userData,
                                                         Ref<BackendCore> backendCore) {
  const auto request = backendCore->CreateRequest<StartSquadMissionRequest>();
  request->data.body.squadMissionId = squadMission.id;

  // The backend hasn't created an action yet, so the predicted assignments name the mission.
  // GetCharactersAssignedToAction and FillBusyEndDatesByCharacterId recognize this type.
  const AssignmentParty task{.id = squadMission.id, .type = kSquadMissionAssignmentType};
  std::vector<AssignmentParty> squad;
  // Stays false unless the request succeeds, so a failure or an exception resolves the assignments
  // as not started.
  bool hasStarted = false;
  // Set up before the first prediction, so that every way out resolves what has been predicted by
  // then. The lambda refers to squad and hasStarted and sees their values at the end.
  const OnExit resolvePredictions{[&] {
    // Tested here because the user data may be gone by the time the request ends.
    if (!userData) return;
    userData->GetActionQueuesDataController().ResolvePredictedAction(kSquadMissionsQueueDefinitionId,
                                                                     squadMission.id);
    for (const AssignmentParty& character : squad)
      userData->GetAssignmentsDataController().ResolvePrediction(character, task, hasStarted);
  }};

  userData->GetActionQueuesDataController().PredictAction(kSquadMissionsQueueDefinitionId, squadMission.id);
  // Characters that the player doesn't own get no prediction, but the request is sent all the same
  // and the backend decides.
  for (const DinoRequirement& asked : squadMission.dinoRequirements)
    if (const CharacterSplinteredState* owned = userData->GetOwnedCharacters().find(asked.characterId)) {
      // Recorded before the prediction is made, so that the guard knows about it even if the next
      // call throws.
      squad.push_back({.id = owned->objectId, .type = kCharacterAssigneeType});
      userData->GetAssignmentsDataController().PredictAssignment(squad.back(), task);
    }

  co_await backendCore->ManagedSend(request);
  // Must be set before the coroutine returns, because the guard passes it on when it runs.
  hasStarted = request->GetState() == Network::RequestState::Succeeded;
  co_return request->GetState();
}

Task<Network::RequestState> SendClaimMissionRequestAsync(ActionInstance action, bool useInstantClaim,
                                                         Ref<UserDataController> userData,
                                                         Ref<BackendCore> backendCore, bool useAd) {
  // The queue is read only before the request is sent. The pointer must not be used after the
  // wait, since the player's queues may have changed by then.
  const ActionQueueInstance* queue = GetDefaultActionQueue(*userData);
  if (!queue) throw StateError("the player has no queue of squad missions");
  const auto request = backendCore->CreateRequest<ClaimSquadMissionRequest>();
  // The request names the queue and the action by their instance ids, not by the definition or the
  // mission. Nothing is predicted here, so there is nothing to undo on failure; the caller gets
  // the final state of the request.
  request->data.body = {.queueId = queue->instanceId,
                        .actionId = action.instanceId,
                        .useInstantClaim = useInstantClaim,
                        .useAd = useAd};
  co_await backendCore->ManagedSend(request);
  co_return request->GetState();
}

}  // namespace Tessarin::SquadMissionUtils
