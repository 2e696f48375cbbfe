/*
 * Counts the player's deeds towards achievements and hands out the rewards of the tiers they
 * reach. A deed enters through countForAchievements, which adds to the progress of each matching
 * achievement and at once pays or posts the rewards where the definition asks for that. Other
 * rewards wait in the state until a claim request takes them or settleAchievementsOfEvent sends
 * them. What is still due follows from comparing completed with claimed tiers and loops, so
 * claiming only moves the claimed markers forward. States are read with at(), so
 * updateAchievements has to create the missing ones first.
 */
#include "backend/game/Achievements.h"

#include "Data/Requests/Challenges.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Events.h"
#include "backend/game/Game.h"
#include "backend/game/Inbox.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

// One achievement of one player.
struct Achievement {
  // Both are references: a change of the state is a change of the player's record, and the object
  // must not outlive the content or the record's entry.
  const AchievementDefinition& definition;
  AchievementStateData& state;

  // It is -1 when there are no tiers, so that the loops below don't run and claimNext finds
  // nothing due.
  std::int32_t lastTier() const { return static_cast<std::int32_t>(definition.tiers.size()) - 1; }

  // Needs at least one tier, because the last one sets the goal. isCounting turns away definitions
  // without tiers.
  void count(std::int32_t amount) {
    // At least 1, because a last tier with zero repetitions would otherwise lead to a division by
    // zero.
    const std::int64_t goal = std::max(definition.tiers.back().nbRepetitions, 1);
    // The sum is made in 64 bits, so that a large amount can't overflow before the result is
    // capped.
    const std::int64_t progress = std::int64_t{state.progress} + amount;
    // With a goal of 10 and a progress of 7, an amount of 25 makes 32: three more loops are over
    // and the progress is 2. Without loops the progress would stop at 10.
    if (definition.resetOnComplete)
      state.loopCurrent = capped(state.loopCurrent.value_or(0) + progress / goal);
    state.progress = capped(definition.resetOnComplete ? progress % goal : std::min(progress, goal));
    // Worked out anew each time, because the progress of a looping achievement can fall. The
    // search stops at the first tier that isn't reached, so the tiers have to be in ascending
    // order.
    state.lastCompletedTier.reset();
    for (std::int32_t tier = 0; tier <= lastTier() && goalOf(tier) <= state.progress; ++tier)
      state.lastCompletedTier = tier;
  }

  // The rewards of the loops that are over, or else of the next tier; nothing when none are due.
  std::optional<List<Reward>> claimNext() {
    // Without a claimed tier this is 0, the first one.
    const std::int32_t nextTier = state.lastClaimedTier.value_or(-1) + 1;
    // The claimed tier belongs to the oldest loop that isn't settled. With three tiers, tier 0
    // claimed and three loops over, this gives tiers 1 and 2 for the first loop, and tiers 0 to 2
    // twice for the other two.
    if (const auto loops = state.loopCurrent.value_or(0) - state.loopLastClaimed.value_or(0); loops > 0) {
      List<Reward> rewards = rewardsOf(nextTier, lastTier());
      if (loops > 1) append(rewards, multiplied(rewardsOf(0, lastTier()), loops - 1));
      state.loopLastClaimed = state.loopCurrent;
      // The tiers of the current loop are all unclaimed, and later calls give them one by one.
      state.lastClaimedTier.reset();
      return rewards;
    }
    // The limit of lastTier keeps a stored tier from pointing past the end when the definition now
    // has fewer tiers.
    if (nextTier > std::min(state.lastCompletedTier.value_or(-1), lastTier())) return std::nullopt;
    state.lastClaimedTier = nextTier;
    return rewardsOf(nextTier, nextTier);
  }

  // Comes to an end because a call of claimNext either settles all finished loops or moves the
  // claimed tier up by one.
  List<Reward> claimAll() {
    List<Reward> rewards;
    while (const auto next = claimNext()) append(rewards, *next);
    return rewards;
  }

 private:
  std::int32_t goalOf(std::int32_t tier) const {
    return definition.tiers[static_cast<std::size_t>(tier)].nbRepetitions;
  }

  List<Reward> rewardsOf(std::int32_t first, std::int32_t last) const {
    List<Reward> rewards;
    for (auto tier = first; tier <= last; ++tier)
      append(rewards, definition.tiers[static_cast<std::size_t>(tier)].rewards);
    return rewards;
  }
};

// A client reads a missing loop as -1, so an achievement that loops has its counters from the start.
AchievementStateData freshStateOf(const AchievementDefinition& definition) {
  if (!definition.resetOnComplete) return {};
  return {.loopCurrent = 0, .loopLastClaimed = 0};
}

// Both dates are inclusive, and an end date of zero or less means that there is no end. An
// achievement without an event id depends on its dates alone.
bool isCounting(const Player& player, const AchievementDefinition& definition) {
  const auto& game = definition.gameSpecificData;
  return game.isActive && !definition.tiers.empty() && definition.startDate <= player.now() &&
         (definition.endDate <= 0 || player.now() <= definition.endDate) &&
         (game.eventId.empty() || isEventCounting(player, game.eventId));
}

// Also true when there are no rewards at all, because all_of accepts an empty list.
bool givesOnlyPoints(const AchievementDefinition& definition) {
  return std::ranges::all_of(definition.tiers, [](const auto& tier) {
    return std::ranges::all_of(tier.rewards, [](const Reward& reward) {
      return reward.type == Constants::RewardTypes::kLeaderboard;
    });
  });
}

// Fills in the achievement's name in the letter's texts.
MessageGameSpecificData naming(const AchievementDefinition& definition) {
  const Text& ownKey = definition.gameSpecificData.titleOverridenLocKey;
  const Text key = ownKey.empty() ? Text(definition.id + "_title") : ownKey;
  return {.localizationParameters = {Json(key)}};
}

// Automatic claiming takes precedence over sending. With neither, the rewards stay in the state
// until they are claimed.
void payOutUnasked(Player& player, Achievement achievement) {
  const AchievementDefinition& definition = achievement.definition;
  if (definition.gameSpecificData.autoClaim) {
    const List<Reward> rewards = achievement.claimAll();
    // A client lists the rewards of every loop that it sees claimed, and a boss fight has thousands.
    if (definition.resetOnComplete) achievement.state.loopCurrent = achievement.state.loopLastClaimed = 0;
    // Comes after the state is settled, so that these rewards already count as claimed while they
    // are given.
    give(player, rewards);
  } else if (definition.rewardsMode == "send") {
    const AchievementMessageData& message = definition.rewardsMessageData;
    if (const List<Reward> rewards = achievement.claimAll(); !rewards.empty())
      send(player, {message.title, message.body, rewards, naming(definition), message.secondsUntilExpiry});
  }
}

// Without an id, it returns the achievements that belong to no event.
std::vector<Achievement> achievementsOfEvent(Player& player, const Text& eventId) {
  // Creates the missing states before the loop takes references to them, so that at() finds each
  // one and nothing is inserted in between.
  updateAchievements(player);
  std::vector<Achievement> found;
  for (const auto& [id, definition] : player.definitions.GetAchievements())
    if (definition.gameSpecificData.eventId.view() == eventId.view())
      found.push_back({definition, player.record.achievements.at(id)});
  return found;
}

// What the player had reached in an event that is over has been sent to him.
void refuseIfSent(const Player& player, const Text& eventId) {
  // Does nothing when the event has no record or isn't settled. The caller then goes on with its
  // own answer.
  const EventRecord* occurrence = player.record.events.find(eventId);
  if (occurrence && occurrence->isSettled)
    throw Refusal::ofRule("eventIsOver", "the rewards of " + eventId + " are in the inbox");
}

void claimAchievement(const ClaimAchievementRequest& asked, Player& player) {
  const auto& definition =
      lookUp(player.definitions.GetAchievements(), asked.body.achievementId, "achievement");
  // Claims a single step: one tier, or all finished loops together. The temporary object still
  // changes the record, through its reference.
  const auto rewards = Achievement{definition, player.record.achievements.at(definition.id)}.claimNext();
  if (!rewards) refuseIfSent(player, definition.gameSpecificData.eventId);
  if (!rewards) throw Refusal::ofRule("nothingToClaim", definition.id + " has no rewards waiting");
  give(player, *rewards);
}

void claimAllAchievements(const ClaimAllAchivementsRequest& asked, Player& player) {
  List<Reward> rewards;
  for (Achievement& achievement : achievementsOfEvent(player, asked.body.eventId))
    append(rewards, achievement.claimAll());
  // Having nothing to claim is refused only for a settled event. Otherwise the request succeeds
  // with an empty list.
  if (rewards.empty()) refuseIfSent(player, asked.body.eventId);
  give(player, rewards);
}

void listAchievements(const GetAllAchievementsRequest&, Player& player) {
  player.repeat(Subject::Achievements);
}

}  // namespace

void answerAchievements(Game& game) {
  game.answer(listAchievements);
  game.answer(claimAchievement);
  game.answer(claimAllAchievements);
}

// Existing states stay as they are, so repeated calls change nothing.
void updateAchievements(Player& player) {
  for (const auto& [id, definition] : player.definitions.GetAchievements())
    if (!player.record.achievements.contains(id)) player.record.achievements[id] = freshStateOf(definition);
}

void countForAchievements(Player& player, const Deed& deed) {
  updateAchievements(player);
  for (const auto& [id, definition] : player.definitions.GetAchievements()) {
    if (!deed.passesAny(definition.gameSpecificData.filters) || !isCounting(player, definition)) continue;
    // A deed that is only for rankings must not earn anything but leaderboard points.
    if (deed.isOnlyForRankings && !givesOnlyPoints(definition)) continue;
    Achievement achievement{definition, player.record.achievements.at(id)};
    achievement.count(deed.amount);
    payOutUnasked(player, achievement);
  }
}

// Each achievement gets a letter of its own. A second call sends nothing more, because claimAll
// has marked the rewards as claimed.
void settleAchievementsOfEvent(Player& player, const Text& eventId) {
  for (Achievement& achievement : achievementsOfEvent(player, eventId)) {
    const AchievementGameSpecificData& game = achievement.definition.gameSpecificData;
    if (!game.sendRewardsOnExpiration) continue;
    const List<Reward> rewards = achievement.claimAll();
    if (rewards.empty()) continue;
    MessageGameSpecificData presentation = naming(achievement.definition);
    presentation.messagePreview = game.expirationRewardsMessageSummary;
    presentation.headerImageLink = game.expirationRewardsMessageHeaderImage;
    presentation.footerImageLink = game.expirationRewardsMessageFooterImage;
    send(player,
         {game.expirationRewardsMessageTitle, game.expirationRewardsMessageBody, rewards, presentation});
  }
}

// Drops unclaimed rewards together with the progress, so settling has to come first.
void resetAchievementsOfEvent(Player& player, const Text& eventId) {
  for (Achievement& achievement : achievementsOfEvent(player, eventId))
    achievement.state = freshStateOf(achievement.definition);
}

bool hasProgressInEvent(Player& player, const Text& eventId) {
  return std::ranges::any_of(achievementsOfEvent(player, eventId), [](const Achievement& achievement) {
    // The loops count too, because the progress returns to 0 when one is completed: 10 of 10
    // leaves a progress of 0 and one loop.
    return achievement.state.progress > 0 || achievement.state.loopCurrent.value_or(0) > 0;
  });
}

}  // namespace backend::game
