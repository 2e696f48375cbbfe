/*
 * Draws the objectives of the day, counts deeds towards them and gives their rewards. An objective
 * is pending until countForDailyObjectives completes it, and completed until claim marks it as
 * claimed. When the day is over, updateDailyObjectives sends the rewards of completed ones to the
 * inbox before it draws a new list. The record holds only ids, status and progress, so goals and
 * rewards are looked up in the definitions each time, and an objective without a definition is
 * passed over.
 */
#include "backend/game/DailyObjectives.h"

#include "Data/Requests/Challenges.h"
#include "Data/Rules/DailyObjectiveRules.h"
#include "GameData/DailyObjectives.h"
#include "Utilities/Constants/Time.h"
#include "backend/game/Game.h"
#include "backend/game/Inbox.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

constexpr const char *pending = "pending", *completed = "completed", *claimed = "claimed";

// Returns null when newer content no longer has the objective.
const DailyObjectiveDefinition* definitionOf(const Player& player, const DailyObjectiveData& objective) {
  return player.definitions.GetDailyObjectives().find(objective.id);
}

// Draws from a set some objectives that the player can complete and doesn't have yet.
List<Text> drawObjectives(Player& player, const Text& set, std::int32_t amount) {
  // Includes claimed objectives, so that one that is already done doesn't return on the same day.
  const auto& held = player.record.dailyObjectives.objectives;
  return player.choose(DailyObjectiveRules::FindOthers(player.definitions, set, held, player), amount);
}

// Puts all rewards into one letter, and sends none when there are no rewards.
void sendUnclaimedRewards(Player& player) {
  List<Reward> rewards;
  for (const DailyObjectiveData& objective : player.record.dailyObjectives.objectives)
    if (const auto* definition = definitionOf(player, objective); definition && objective.status == completed)
      append(rewards, definition->rewards);
  if (rewards.empty()) return;
  const auto& constants = player.content.GetGameConstants();
  send(player, {"inbox_daily_title",
                "inbox_daily_body",
                rewards,
                {.headerImageLink = constants.dailyObjectiveInboxHeaderImage,
                 .footerImageLink = constants.dailyObjectiveInboxFooterImage}});
}

bool isClaimable(const Player& player, const DailyObjectiveData& objective) {
  // The definition is checked as well, because claim uses it without a test for null.
  return objective.status == completed && definitionOf(player, objective);
}

void claim(Player& player, DailyObjectiveData& objective) {
  const DailyObjectiveDefinition& definition = *definitionOf(player, objective);
  // Set before the rewards and the report, because these can complete other objectives, and this
  // one must not look claimable again.
  objective.status = claimed;
  give(player, definition.rewards);
  report(player, {"dailyObjectiveClaimed", {{"set", definition.set}}});
}

void claimDailyObjective(const ClaimDailyObjectiveRequest& asked, Player& player) {
  auto& objectives = player.record.dailyObjectives.objectives;
  DailyObjectiveData* objective =
      std::ranges::find(objectives, asked.body.dailyObjectiveId, &DailyObjectiveData::id);
  if (objective == objectives.end()) throw Refusal::ofUnknown("there is no such objective today");
  if (!isClaimable(player, *objective))
    throw Refusal::ofRule("nothingToClaim", objective->id + " has no rewards waiting");
  claim(player, *objective);
}

// Also what only these claims complete: the steps of the tracker.
void claimAllDailyObjectives(const ClaimAllDailyObjectivesRequest&, Player& player) {
  auto& objectives = player.record.dailyObjectives.objectives;
  // Searches from the beginning each time, because a claim can complete an objective that stands
  // earlier in the list. It ends because each claim turns one completed objective into a claimed
  // one.
  const auto findNext = [&] {
    return std::ranges::find_if(objectives, [&](const auto& each) { return isClaimable(player, each); });
  };
  for (auto next = findNext(); next != objectives.end(); next = findNext()) claim(player, *next);
}

void refreshDailyObjectives(const RefreshDailyObjectivesRequest&, Player& player) {
  DailyObjectivesData& today = player.record.dailyObjectives;
  const List<Text> exchanged =
      DailyObjectiveRules::FindExchangeable(player.definitions, today.objectives, player);
  if (exchanged.empty()) throw Refusal::ofRule("nothingToRefresh", "there are no other objectives");
  // The exchange is made in a copy, while today's list grows with the drawn ones to keep them from
  // being drawn again. Exchanging two of three objectives makes today's list five long for a
  // while, and the copy stays at three.
  List<DailyObjectiveData> next = today.objectives;
  for (DailyObjectiveData& objective : next) {
    if (!contains(exchanged, objective.id)) continue;
    // Takes the definition and the first result without a check. This relies on FindExchangeable
    // to name only objectives that have a definition and a replacement.
    const Text other = drawObjectives(player, definitionOf(player, objective)->set, 1)[0];
    objective = {.id = other, .status = pending, .instant = true};
    today.objectives.push_back(objective);  // Neither it nor the one that it replaces is drawn again.
  }
  // Drops the replaced objectives, which were kept only for the drawing.
  today.objectives = std::move(next);
  ++today.numOfInstantRefreshes;
}

void listDailyObjectives(const GetAllDailyObjectivesRequest&, Player& player) {
  player.repeat(Subject::DailyObjectives);
}

}  // namespace

void answerDailyObjectives(Game& game) {
  game.answer(listDailyObjectives);
  game.answer(claimDailyObjective);
  game.answer(claimAllDailyObjectives);
  game.answer(refreshDailyObjectives);
}

void updateDailyObjectives(Player& player) {
  DailyObjectivesData& today = player.record.dailyObjectives;
  if (player.now() < today.endsAt) return;
  sendUnclaimedRewards(player);
  // Replaces the whole state, so the count of refreshes starts again too. The unclaimed rewards
  // have to be sent before this.
  today = {.endsAt = NextReset(0, Constants::Time::kSecondsInDay, player.exactTime()), .objectives = noItems};
  // Each set is added to the record before the next one is drawn, so an objective that belongs to
  // two sets isn't drawn twice.
  for (const auto& [set, amount] : player.definitions.GetDailyObjectiveConfiguration().selectorParams)
    for (const Text& id : drawObjectives(player, set, amount))
      today.objectives.push_back({.id = id, .status = pending});
}

void countForDailyObjectives(Player& player, const Deed& deed) {
  for (DailyObjectiveData& objective : player.record.dailyObjectives.objectives) {
    const auto* definition = definitionOf(player, objective);
    if (!definition || objective.status != pending || !deed.passesAny(definition->gameSpecificData.filters))
      continue;
    const std::int32_t goal = definition->completion.goal.amount;
    // Added in 64 bits and limited to the goal: 4 and a deed of 3 make 5 when the goal is 5. The
    // comparison below can therefore test for equality.
    objective.completion.goal = std::min(capped(std::int64_t{objective.completion.goal} + deed.amount), goal);
    if (objective.completion.goal == goal) objective.status = completed;
  }
}

}  // namespace backend::game
