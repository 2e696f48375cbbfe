/*
 * Handles the rewards claimed during a mission and sorts them by type: those the player keeps go
 * into _collectedRewards, those for the fight are only announced through events. Keepable rewards
 * of a wave wait in _waveRewards until ClaimWaveRewards() sends them through the same path as a
 * direct claim. Their requirements are therefore checked when the wave is claimed, not when they
 * are picked up.
 */
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Utilities/Constants/Rewards.h"

namespace Tessarin {
namespace {

// Whether the player keeps the reward after the mission.
bool IsCollectable(std::string_view type) {
  using namespace Constants::RewardTypes;
  return type == kItem || type == kShard || type == kExperiencePoints || type == kGacha ||
         type == kBlueprint || type == kCurrency;
}

void LogUnknownRewardType(const Reward& reward) {
  logError("Reward type '" + reward.type + "' not yet implemented.");
}

}  // namespace

void RewardController::ClaimReward(ClaimableReward& reward) {
  using namespace Constants::RewardTypes;
  // Leaves before isClaimed is set, so a reward with unmet requirements can be claimed later.
  if (!ValidateRewardRequirements(reward)) return;
  reward.isClaimed = true;
  const Reward claimed = reward;  // A listener may destroy the object that holds it.
  if (IsCollectable(claimed.type)) return CollectReward(claimed);
  if (!RewardsUtils::IsForTheFightOnly(claimed.type)) return LogUnknownRewardType(claimed);
  if (claimed.type == kEffect) return OnEffectClaimed(claimed.id);
  // The two conditions exclude instead of select: a hero ability raises only true, a companion
  // ability only false, and another ability type for the fight raises both.
  if (claimed.type != kCompanionAbility) OnAbilityClaimed(true, claimed.id);
  if (claimed.type != kHeroAbility) OnAbilityClaimed(false, claimed.id);
}

void RewardController::ClaimRewards(List<ClaimableReward>& rewards) {
  for (ClaimableReward& reward : rewards) ClaimReward(reward);
}

void RewardController::ClaimReward(const Shared<ClaimableReward>& reward,
                                   std::optional<std::int32_t> waveId) {
  if (!waveId || RewardsUtils::IsForTheFightOnly(reward->type)) return ClaimReward(*reward);
  // Keeps types that can't be collected out of _waveRewards, which is filled only below.
  if (!IsCollectable(reward->type)) return LogUnknownRewardType(*reward);
  _waveRewards[*waveId].push_back(reward);
  OnRewardPickedUp(*reward);
}

void RewardController::ClaimRewards(const List<Shared<ClaimableReward>>& rewards,
                                    std::optional<std::int32_t> waveId) {
  for (const auto& reward : rewards) ClaimReward(reward, waveId);
}

// A wave without rewards is harmless: operator[] creates an empty list for it. Claiming the same
// wave again finds nothing unless new rewards were added.
void RewardController::ClaimWaveRewards(std::int32_t waveId) {
  // They leave the table first, because a listener may claim this wave again.
  for (const auto& reward : std::exchange(_waveRewards[waveId], {})) ClaimReward(*reward);
}

void RewardController::ClaimWaveRewards(const std::vector<std::int32_t>& waveIds) {
  for (const std::int32_t waveId : waveIds) ClaimWaveRewards(waveId);
}

void RewardController::CollectReward(const Reward& reward) {
  // Stored before the event is raised, so a listener that reads the collected rewards already
  // finds this one.
  _collectedRewards.push_back(reward);
  OnRewardPickedUp(reward);
}

void RewardController::CollectRewards(const List<Reward>& rewards) {
  for (const Reward& reward : rewards) CollectReward(reward);
}

void RewardController::GetCollectedRewards(List<Reward>& collectedRewards) const {
  for (const Reward& reward : _collectedRewards) collectedRewards.push_back(reward);
}

List<Text> RewardController::GetCollectedRewardUniqueIds() const {
  List<Text> ids = noItems;
  for (const Reward& reward : _collectedRewards)
    if (!reward.itemSpecificData.rewardUniqueId.empty())
      ids.push_back(reward.itemSpecificData.rewardUniqueId);
  return ids;
}

}  // namespace Tessarin
