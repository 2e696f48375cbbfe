/*
 * Merges the backend's achievement records into the held progress objects and derives from the
 * difference between old and new record what was just completed or claimed. UpdateData compares
 * first, overwrites afterwards, and raises one event for the whole batch. A key stored under the
 * achievement's id marks a completion as announced, and a claim deletes it. Tier state and
 * progress are not stored but worked out from the record on each call.
 */
#include "Data/Player/AchievementDataController.h"

#include "Data/Player/IServerDataReceiver.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/maths/Scalar.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

bool HasRisen(std::optional<std::int32_t> before, std::optional<std::int32_t> after) {
  // An absent value counts as -1, so going from absent to tier 0 is a rise.
  return after.value_or(-1) > before.value_or(-1);
}

// Returns true when the device has not announced a completion of this achievement since it was last claimed.
bool TryMarkAsAnnounced(const AchievementProgressData& record) {
  // Only the key's presence counts, not the tier stored in it: completing tier 1 while tier 0 is
  // still unclaimed announces nothing new.
  if (KeyValueStoreUtils::Exists(record.achievementId)) return false;
  KeyValueStoreUtils::SetInt(record.achievementId, record.achievementState.lastCompletedTier.value_or(-1));
  return true;
}

void AppendClaimedRewards(const List<Tier>& tiers, const AchievementStateData& before,
                          const AchievementStateData& after, List<Reward>& rewards) {
  const auto append = [&](std::optional<std::int32_t> previousTier, std::optional<std::int32_t> currentTier) {
    const auto [first, end] = AchievementDataController::GetClaimableRewardsRange(previousTier, currentTier);
    // The bounds are clamped because the record may name a tier that the definition doesn't have.
    for (auto index = std::max<std::int64_t>(first, 0);
         index < std::min<std::int64_t>(end, std::ssize(tiers)); ++index)
      for (const Reward& reward : tiers[static_cast<std::size_t>(index)].rewards) rewards.push_back(reward);
  };
  const std::int32_t previousLoop = before.loopLastClaimed.value_or(0);
  const std::int32_t currentLoop = after.loopLastClaimed.value_or(0);
  if (previousLoop == currentLoop) append(before.lastClaimedTier, after.lastClaimedTier);
  // With three tiers, going from loop 0 with tier 1 claimed to loop 2 adds tier 2 for loop 0, then
  // tiers 0 to 2 for loop 1.
  for (std::int32_t loop = previousLoop; loop < currentLoop; ++loop)
    append(loop == previousLoop ? before.lastClaimedTier : std::nullopt,
           static_cast<std::int32_t>(tiers.size()) - 1);
}

}  // namespace

void AchievementProgress::UpdateProgress(const AchievementProgressData& record,
                                         const AchievementDefinition& definition) {
  _record = record;
  // Only the address is kept, so the definition must outlive this object or be replaced by a later
  // update.
  _definition = &definition;
}

TierState AchievementProgress::GetTierState() const {
  const AchievementStateData& state = GetAchievementState();
  const List<Tier>& tiers = _definition->tiers;
  // A finished loop that is still unclaimed takes precedence over the tiers of the present loop,
  // whose progress may be too low.
  if (CountUnclaimedLoops() > 0) return TierState::Claimable;
  if (tiers.empty() || (state.lastClaimedTier && *state.lastClaimedTier >= std::ssize(tiers) - 1))
    return TierState::AllTiersClaimed;
  const Tier& current = tiers[static_cast<std::size_t>(GetCurrentTierIndex())];
  return state.progress < current.nbRepetitions ? TierState::Unclaimable : TierState::Claimable;
}

std::int32_t AchievementProgress::GetCurrentTierIndex() const {
  const auto lastIndex = static_cast<std::int32_t>(_definition->tiers.size()) - 1;
  // With three tiers, no claim gives 0, and a claim of tier 2 is cut to 1 and gives 2. Without
  // tiers the result is 0, which is no valid index.
  return std::max(std::min(GetAchievementState().lastClaimedTier.value_or(-1), lastIndex - 1) + 1, 0);
}

std::int32_t AchievementProgress::GetCurrentProgress() const {
  // A loop is counted at the first tier's repetitions: with 10 of them, a progress of 4 and two
  // unclaimed loops give 24.
  const double perLoop = _definition->tiers.empty() ? 0 : _definition->tiers.front().nbRepetitions;
  return toInt(GetAchievementState().progress + perLoop * static_cast<double>(CountUnclaimedLoops()));
}

std::int64_t AchievementProgress::CountUnclaimedLoops() const {
  return std::int64_t{GetAchievementState().loopCurrent.value_or(0)} -
         GetAchievementState().loopLastClaimed.value_or(0);
}

void AchievementDataController::UpdateData(const List<AchievementProgressData>& records) {
  Achievements justCompleted;
  List<Reward> justClaimed;
  const auto& definitions = _gameDefinitions.GetAchievements();
  for (const AchievementProgressData& record : records) {
    const Text& id = record.achievementId;
    const AchievementStateData& after = record.achievementState;
    if (const auto* held = _progresses.find(id)) {
      AchievementProgress& progress = **held;
      const AchievementStateData& before = progress.GetAchievementState();
      // A claim is tested first, so a record that brings both a claim and a new completion is
      // reported as a claim only.
      if (HasRisen(before.loopLastClaimed, after.loopLastClaimed) ||
          HasRisen(before.lastClaimedTier, after.lastClaimedTier)) {
        AppendClaimedRewards(progress.GetAchievement().tiers, before, after, justClaimed);
        progress.IsPredictedClaimed = false;
        KeyValueStoreUtils::Delete(id);
      } else if (HasRisen(before.loopCurrent, after.loopCurrent) ||
                 HasRisen(before.lastCompletedTier, after.lastCompletedTier)) {
        if (TryMarkAsAnnounced(record)) justCompleted.push_back(*held);
      }
      // This must follow the comparisons, since "before" refers to the record that is overwritten
      // here.
      progress.UpdateProgress(record, definitions.at(id));
    } else if (const AchievementDefinition* definition = definitions.find(id)) {
      const auto& added = _progresses[id] = std::make_shared<AchievementProgress>(record, *definition);
      if (after.lastCompletedTier && TryMarkAsAnnounced(record)) justCompleted.push_back(added);
      // All that was completed has been claimed, perhaps on another device. The next completion is news.
      if (added->GetTierState() != TierState::Claimable) KeyValueStoreUtils::Delete(id);
    } else {
      WarnOfUnknownDefinition("achievement", id);
    }
  }
  OnAchievementsUpdated(justCompleted, justClaimed);
}

bool AchievementDataController::AreAnyAchievementsClaimable() const {
  return std::ranges::any_of(_progresses, [](const auto& each) {
    return isBlank(each.value->GetAchievement().gameSpecificData.eventId) &&
           each.value->GetTierState() == TierState::Claimable;
  });
}

std::pair<std::int64_t, std::int64_t> AchievementDataController::GetClaimableRewardsRange(
    std::optional<std::int32_t> previousTier, std::optional<std::int32_t> currentTier) {
  // The range is half-open: from absent to tier 1 it is 0 to 2, and for equal tiers it is empty.
  return {std::int64_t{previousTier.value_or(-1)} + 1, std::int64_t{currentTier.value_or(-1)} + 1};
}

}  // namespace Tessarin
