/*
 * Raises the level of the sanctuary or a mastery, either by spending experience or directly. Both
 * functions build a Ladder, which finds the fitting progression and the player's standing, and let
 * it climb one level at a time, so that the rewards of each level are given.
 */
#include "backend/game/Levels.h"

#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

// The levels of the sanctuary or of one mastery.
class Ladder {
 public:
  // An id other than the sanctuary's must be a mastery; lookUp deals with unknown ones.
  Ladder(Player& player, const Text& id) : player_(player) {
    const GameContent& content = player.content;
    Text progressionId = content.GetGameConstants().sanctuaryXpProgressionId;
    if (id != Constants::Currencies::kSanctuary) {
      masteryId_ = id;
      progressionId = lookUp(content.Masteries, id, "mastery").xpProgression;
    }
    levels_ = &lookUp(content.XpProgressions, progressionId, "progression");
  }

  // A mastery gets its entry in the player's progress when it is first asked for.
  LevelableWithXp& standing() {
    PlayerServerData& progress = player_.record.progress.data;
    return masteryId_ ? progress.masteries[masteryId_] : progress.sanctuary;
  }

  // Null at the highest level.
  const XpProgression* nextRange() { return levels_->TryGetProgression(standing().level + 1); }

  // 0 when there is no next level, or experience doesn't buy it.
  std::int32_t nextPrice() {
    const XpProgression* range = nextRange();
    if (!range) return 0;
    // The standing still has the old level, so the offset of 1 asks for the price of the next.
    const ScalingOffset next{1, masteryId_ ? Constants::UnlockType::kMastery : Constants::UnlockType::kLevel};
    if (const auto* costs = player_.content.ProgressionCosts.find(range->progressionCostsArrayId))
      for (const ProgressionCost& cost : costs->progressionCosts)
        if (cost.type == Constants::RewardTypes::kExperiencePoints)
          return UserDataUtils::GetCost(cost, player_, player_.content, masteryId_, next).amount;
    return 0;
  }

  // There must be a next level, which both callers check. Its rewards are looked up before the
  // level rises, since nextRange depends on it, and evaluated afterwards, so that conditions and
  // amounts see the new level.
  void climb() {
    const auto* entries = player_.content.ProgressionRewards.find(nextRange()->progressionRewardsArrayId);
    ++standing().level;
    if (!entries) return;
    List<Reward> rewards;
    for (const ProgressionReward& entry : entries->progressionRewards)
      if (UserDataUtils::IsUnlocked(&entry.unlock, player_, masteryId_))
        rewards.push_back(UserDataUtils::GetReward(entry, player_, player_.content, masteryId_));
    give(player_, rewards);
  }

 private:
  Player& player_;
  Text masteryId_;  // absent for the sanctuary
  const XpProgressionList* levels_;
};

}  // namespace

void gainExperience(Player& player, const Text& id, std::int32_t amount) {
  Ladder ladder(player, id);
  ladder.standing().xp = capped(std::int64_t{ladder.standing().xp} + amount);
  // With prices of 100 and 150, 260 experience buys two levels and leaves 10. A price of 0 ends
  // the loop, so at the highest level experience just accumulates.
  for (auto price = ladder.nextPrice(); price > 0 && ladder.standing().xp >= price;
       price = ladder.nextPrice()) {
    ladder.standing().xp -= price;
    ladder.climb();
  }
}

// Leaves the experience alone; levels beyond the highest are dropped.
void gainLevels(Player& player, const Text& id, std::int32_t count) {
  Ladder ladder(player, id);
  for (; count > 0 && ladder.nextRange(); --count) ladder.climb();
}

}  // namespace backend::game
