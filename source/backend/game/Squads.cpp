/*
 * Offers squad missions in cycles, sends characters on them and pays out the rewards. updateSquads
 * brings the queue and the offer up to the present. Starting a mission pays, draws the rewards and
 * appends an action to the queue, and claiming removes that action, frees the characters and
 * grants the stored rewards. The action's instance id links the queue with the assignments, and
 * its owner id names the mission. The handlers need the queue that updateSquads creates.
 */
#include "backend/game/Squads.h"

#include "Data/Requests/Missions.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/SkipCost.h"
#include "GameData/Actions.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Deed.h"
#include "backend/game/Game.h"
#include "backend/game/Rewards.h"
#include "engine/core/Guid.h"

namespace backend::game {
namespace {

constexpr std::string_view squadQueueId = "Squad_Missions_Queue";

// The queue exists once updateSquads has found its definition. The reference leads into the
// record, so changes through it are kept.
ActionQueueInstance& squadQueueOf(Player& player) {
  return lookUp(player.record.queues, squadQueueId, "queue");
}

bool isUnderWay(const ActionQueueInstance& queue, const Text& missionId) {
  return std::ranges::any_of(queue.actions,
                             [&](auto& action) { return action.customData.owner.id == missionId; });
}

// Includes the dates that only the client needs.
List<ActionInstance> scheduleOf(ActionQueueInstance queue) {
  // The queue was passed by value, so the computed dates stay out of the record. The order of the
  // actions must match the original, since advance and claimSquadMission use positions of one list
  // in the other.
  queue.ComputeActions();
  return std::move(queue.actions);
}

// A present progress is what marks an action as started. It holds a date and the seconds that are
// left from then on, at first the whole duration.
void begin(ActionInstance& action, double date) {
  action.startDate = static_cast<std::int64_t>(date);
  action.progress = {date, static_cast<double>(action.duration)};
}

// Starts waiting squads in the order of the queue. With 2 threads, 1 squad running and 2 waiting,
// the first waiting one sees 1 < 2 and begins, and the next sees 2 < 2 and waits. Claimable squads
// take no thread. The size must have been set by resize.
void fillFreeThreads(ActionQueueInstance& queue, double now) {
  auto running =
      std::ranges::count_if(queue.actions, [](auto& each) { return each.progress && !each.claimable; });
  for (ActionInstance& action : queue.actions)
    if (!action.progress && running++ < queue.size->threads) begin(action, now);
}

// Catches up on what has happened since the last call. Squads begin and end at their scheduled
// dates and not at the present time, so none is lost while the player is away. If a waiting squad
// is scheduled from 100 to 200, a call at 250 begins it at 100 and makes it claimable with the end
// date 200.
void advance(ActionQueueInstance& queue, double now) {
  const List<ActionInstance> schedule = scheduleOf(queue);
  for (std::size_t i = 0; i < schedule.size(); ++i) {
    ActionInstance& action = queue.actions[i];
    // A finished squad keeps its end date until it is claimed.
    if (action.claimable) continue;
    if (!action.progress && schedule[i].computedUpdatedDate <= now)
      begin(action, schedule[i].computedUpdatedDate);
    if (const double end = schedule[i].computedEndDate; end <= now) {
      action.claimable = true;
      action.endDate = static_cast<std::int64_t>(end);
      action.progress = {end, 0};
    }
  }
}

void addQueue(Player& player, const ActionQueueDefinition& definition) {
  // This creates the entry. The size is still missing, and resize sets it later in the same
  // updateSquads.
  ActionQueueInstance& queue = player.record.queues[definition.id];
  queue.instanceId = newGuid();
  queue.definitionId = definition.id;
  queue.userId = player.userId();
  queue.isPersistent = definition.isPersistent;
  queue.actionTimeMultiplier = definition.actionTimeMultiplier;
}

// Newer content may let more squads travel at the same time.
void resize(ActionQueueInstance& queue, const DataModels::ActionQueueSize& size, double now) {
  queue.size = Models::ActionQueueSize{size.threads, size.maxTime, size.maxActions};
  // Squads that only the new size lets go begin now, because there was no thread for them before.
  fillFreeThreads(queue, now);
}

// Missions that are under way stay on the list until they are claimed. Then they are offered anew, because they belong to an
// earlier cycle.
void refreshSquadMissions(Player& player) {
  SquadMissionsServerData& offered = player.record.squadMissions.data;
  const auto& constants = player.content.GetGameConstants();
  const std::int64_t refreshTime = NextReset(constants.squadRefreshCycleStartTimestamp,
                                             constants.squadRefreshCycleLengthSeconds, player.exactTime());
  // Within a cycle the next reset stays the same, so a later one means that a new cycle has begun.
  // With a stored reset at 200 and a cycle of 100 seconds, a call at 250 gets 300 and refreshes. A
  // list that isn't present has not been filled yet.
  if (offered.activeSquadMissionIds.present() && refreshTime <= offered.refreshTime) return;
  offered = {noItems, refreshTime};
  // With this list empty, a mission carried over from the last cycle can be chosen again by
  // fillSet once releaseSquad has taken it off the offer.
  player.record.usedSquadMissions.clear();
  for (const ActionInstance& action : squadQueueOf(player).actions)
    offered.activeSquadMissionIds.push_back(action.customData.owner.id);
}

// A set that opens in the middle of a cycle gets its missions at once.
void fillSet(Player& player, const SquadMissionSet& set) {
  List<Text>& offered = player.record.squadMissions.data.activeSquadMissionIds;
  std::int32_t missing = set.selectAmount;
  List<Text> candidates;
  for (const auto& [id, mission] : player.content.SquadMissions) {
    if (mission.setId != set.id) continue;
    // Missions on offer and those used in this cycle both take up a place, so a claimed mission
    // isn't replaced before the next refresh. With a selectAmount of 3, one on offer and one
    // claimed, 1 is missing. Carried missions can push the number below zero, and choose then
    // returns nothing.
    if (contains(offered, id) || contains(player.record.usedSquadMissions, id))
      --missing;
    else if (player.meets(mission.visibilityRequirements))
      candidates.push_back(id);
  }
  for (const Text& id : player.choose(candidates, missing)) offered.push_back(id);
}

void assign(Player& player, const DinoRequirement& wanted, const ActionInstance& action) {
  const CharacterSplinteredState* character = player.record.characters.find(wanted.characterId);
  if (!character || !RequirementsUtils::Evaluate(wanted.requirements, *character, player.content, player))
    throw Refusal::ofRule("requirementsNotMet", wanted.characterId + " isn't ready for this squad mission");
  // This also refuses a mission that names the same character twice, because the first pass has
  // already stored an assignment for it.
  player.checkIsFree(*character);
  auto& assignment = player.record.assignments[character->objectId];
  assignment = player.newPart<AssignmentSplinteredState>("assignment", character->objectId);
  // releaseSquad finds the assignment again by this instance id.
  assignment.data = {.assignee = {character->objectId, "character"},
                     .assignment = {action.instanceId, "action"}};
}

void checkRoom(const Player& player, const ActionQueueInstance& queue, const ActionDefinition& action) {
  const ActionQueueDefinition& definition =
      player.definitions.GetActionQueueDefinitions().at(queue.definitionId);
  if (!contains(definition.actionAccepted, action.id))
    throw Refusal::ofInput("the queue doesn't take " + action.id);
  std::int64_t time = action.duration;
  // Unclaimed squads count with their full duration, not with what is left of it. With a maxTime
  // of 100, one squad of 60 on its way and a new one of 50 give 110, which is refused.
  for (const ActionInstance& other : queue.actions) time += other.claimable ? 0 : other.duration;
  const auto& size = definition.size;
  // A maximum of 0 means no limit. Claimable squads take no time but still occupy a place until
  // they are claimed.
  if ((size.maxActions > 0 && std::ssize(queue.actions) >= size.maxActions) ||
      (size.maxTime > 0 && time > size.maxTime))
    throw Refusal::ofRule("queueFull", "no more squads can be sent");
}

void startSquadMission(const StartSquadMissionRequest& asked, Player& player) {
  const SquadMission& mission =
      lookUp(player.content.SquadMissions, asked.body.squadMissionId, "squad mission");
  const ActionDefinition& definition =
      lookUp(player.definitions.GetActionDefinitions(), mission.actionId, "action");
  ActionQueueInstance& queue = squadQueueOf(player);
  // A mission stays on the offer while its squad is away, so the queue has to be asked as well.
  if (!contains(player.record.squadMissions.data.activeSquadMissionIds, mission.id) ||
      isUnderWay(queue, mission.id))
    throw Refusal::ofRule("notAvailable", mission.id + " isn't on offer");
  // Offer and room are checked before the price is taken.
  checkRoom(player, queue, definition);
  player.pay(definition.costs);

  // The rewards are drawn at departure and stored in the action, so the claim can't change the
  // draw.
  Random random = player.newRandom();
  ActionInstance action{.instanceId = newGuid(),
                        .actionId = definition.id,
                        .duration = definition.duration,
                        .customData = {{mission.id, "squadMission"}, definition.customData.adSkipCosts},
                        .rewards = draw(player, definition.rewards, random)};
  for (const Cost& cost : definition.costs) action.costs.push_back({cost.type, cost.amount, cost.id});
  // The assignments need the action's instance id, so they are made before the action is moved
  // into the queue.
  for (const DinoRequirement& wanted : mission.dinoRequirements) assign(player, wanted, action);
  queue.actions.push_back(std::move(action));
  player.record.usedSquadMissions.push_back(mission.id);
  // The squad leaves at once if a thread is free, and otherwise waits in the queue.
  fillFreeThreads(queue, static_cast<double>(player.now()));
}

// Expects an action from scheduleOf, because the end date on which the price depends is computed
// there.
List<Cost> skipCostsOf(const Player& player, const ActionInstance& scheduled, bool useAd) {
  const Text currency = Constants::RewardTypes::kCurrency;
  if (useAd) {
    List<Cost> costs = scheduled.customData.adSkipCosts;
    if (costs.empty()) throw Refusal::ofRule("notAvailable", "no advert skips this squad mission");
    // Skipping by advert costs one unit of this currency on top of the adverts, which limits it by
    // the player's balance.
    costs.push_back({Constants::Currencies::kSquadFreeSkip, 1, currency});
    return costs;
  }
  const auto& prices = player.content.GetActionParameters();
  // With an end at 1000 and the present at 910, the price is calculated for 90 seconds.
  const auto remaining = static_cast<float>(scheduled.computedEndDate - player.exactTime());
  return {{prices.currencyId, toInt(CalculateSkipCost(remaining, prices)), currency}};
}

// Ends the bond between squad and mission: without an assignment the characters pass checkIsFree
// again, and the mission leaves the offer.
void releaseSquad(Player& player, const ActionInstance& action) {
  PlayerRecord& record = player.record;
  eraseIf(record.assignments, [&](auto& each) { return each.data.assignment.id == action.instanceId; });
  remove(record.squadMissions.data.activeSquadMissionIds, action.customData.owner.id);
}

void claimSquadMission(const ClaimSquadMissionRequest& asked, Player& player) {
  ActionQueueInstance& queue = squadQueueOf(player);
  const List<ActionInstance> schedule = scheduleOf(queue);
  // The action points into the local schedule and not into the queue, so it stays valid after the
  // queue's entry is erased.
  const ActionInstance* action =
      std::ranges::find(schedule, asked.body.actionId, &ActionInstance::instanceId);
  if (asked.body.queueId != queue.instanceId || action == schedule.end())
    throw Refusal::ofUnknown("there is no such action");
  if (!action->claimable) {
    if (!asked.body.useInstantClaim) throw Refusal::ofRule("notCompleted", "the squad is still on its way");
    // Payment comes first, so a player who can't afford the skip is refused while the squad is
    // still in the queue.
    player.pay(skipCostsOf(player, *action, asked.body.useAd));
  }
  queue.actions.erase(queue.actions.begin() + (action - schedule.begin()));
  // A skipped squad gives up its thread early, and the next one begins at this moment.
  fillFreeThreads(queue, static_cast<double>(player.now()));
  releaseSquad(player, *action);

  List<Text> perkSources{"SquadMission"};
  // The content may no longer have the action's definition. The claim then still works, with the
  // fixed perk source alone.
  if (const ActionDefinition* definition = player.definitions.GetActionDefinitions().find(action->actionId))
    append(perkSources, definition->customData.perkSources);
  List<Reward> rewards = action->rewards;
  RewardsUtils::ApplySubscriptionPerks(rewards, player.content.VIPs, perkSources, player);
  // These rewards were drawn at the start, so they are granted without another draw.
  grant(player, rewards);
  report(player, {"squadMissionClaimed", {{"squadMissionId", action->customData.owner.id}}});
}

// Only marks the subject, and the data is added when finishAnswer hands the marks to the briefing.
void listSquadMissions(const GetSquadMissionsRequest&, Player& player) { player.repeat(Subject::Squads); }

}  // namespace

void answerSquads(Game& game) {
  game.answer(listSquadMissions);
  game.answer(startSquadMission);
  game.answer(claimSquadMission);
}

// The order matters. advance runs with the old size, so finished squads are settled before new
// threads open. The refresh reads the queue to carry missions over, and the sets are filled last
// because a refresh empties the offer.
void updateSquads(Player& player) {
  const ActionQueueDefinition* definition = player.definitions.GetActionQueueDefinitions().find(squadQueueId);
  // Without a definition of the queue in the content, squads are left as they are.
  if (!definition) return;
  if (!player.record.queues.contains(squadQueueId)) addQueue(player, *definition);
  advance(squadQueueOf(player), player.exactTime());
  resize(squadQueueOf(player), definition->size, player.exactTime());
  refreshSquadMissions(player);
  for (const auto& [id, set] : player.content.SquadMissionSets)
    if (player.meets(set.requirements)) fillSet(player, set);
}

}  // namespace backend::game
