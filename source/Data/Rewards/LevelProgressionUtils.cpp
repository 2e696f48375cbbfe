/*
 * Works out the rewards of a level by finding the XP bracket that covers it and filtering the
 * bracket's reward list as though the player stood at that level. A ScalingOffset, the distance
 * from the current value to the level asked for, goes into both the unlock check and the
 * calculation of the reward. Rewards for player levels then pass through TryGetCollection, which
 * replaces plain collections by their content; those for masteries are returned as they are.
 * Nothing is kept between calls.
 */
#include "Data/Rewards/LevelProgressionUtils.h"

#include "Data/Rewards/RewardPath.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"

namespace Tessarin::LevelProgressionUtils {
namespace {

// Appends the content of a collection. Returns false when the collection stays closed, because it is a gacha
// crate or contains one.
bool TryGetCollection(const GameContent& gameContent, std::string_view collectionId, List<Reward>& rewards,
                      const RewardPath& path) {
  const RewardCollection* collection = path.UnlessOpen(gameContent.RewardCollections.find(collectionId));
  // Null counts as success and adds nothing. This ends the recursion when a collection is already
  // open higher up the path.
  if (!collection) return true;
  if (collection->IsGacha()) return false;
  for (const Reward& reward : collection->rewards) {
    if (reward.type == Constants::RewardTypes::kCollection &&
        !TryGetCollection(gameContent, reward.id, rewards, path.Into(collection)))
      return false;
    // A nested collection is listed after its own content: an outer collection with A and N, where
    // N holds B, gives A, B, N.
    rewards.push_back(reward);
  }
  return true;
}

// The rewards of a bracket that apply when the player's level, or that of a mastery, is `level`.
List<Reward> GetRewardsAt(std::int32_t level, std::string_view scalingType, const XpProgression& bracket,
                          const GameContent& gameContent, const IPlayerState& player,
                          std::string_view masteryId) {
  // A player at level 5 who is asked about level 8 gets an offset of 3, so nothing in the player's
  // state has to change for the preview.
  const ScalingOffset offset{level - UserDataUtils::GetScalingValue(scalingType, player, masteryId),
                             scalingType};
  List<Reward> rewards = noItems;
  for (const ProgressionReward& entry :
       gameContent.ProgressionRewards.at(bracket.progressionRewardsArrayId).progressionRewards)
    if (UserDataUtils::IsUnlocked(&entry.unlock, player, masteryId, offset))
      rewards.push_back(UserDataUtils::GetReward(entry, player, gameContent, masteryId, offset));
  return rewards;
}

}  // namespace

const XpProgression* GetProgressionForLevel(std::int32_t level, const GameContent& gameContent,
                                            std::string_view progressionArrayId) {
  return gameContent.XpProgressions.at(progressionArrayId).TryGetProgression(level);
}

void FillPlayerLevelUpRewards(std::int32_t previousLevel, std::int32_t newLevel,
                              const GameContent& gameContent, const IPlayerState& player,
                              List<Reward>& rewardsOut) {
  rewardsOut.clear();
  const XpProgression* bracket =
      GetProgressionForLevel(newLevel, gameContent, gameContent.GetGameConstants().sanctuaryXpProgressionId);
  // The list was cleared above, so the caller gets an empty one.
  if (!bracket) return;
  // Asks for level + 1, which leaves out the level already reached: from 3 to 5 it asks for 4 and
  // 5. When newLevel isn't higher than previousLevel, nothing is added.
  for (std::int32_t level = previousLevel; level < newLevel; ++level)
    for (const Reward& reward :
         GetRewardsAt(level + 1, Constants::UnlockType::kLevel, *bracket, gameContent, player, {}))
      if (reward.type != Constants::RewardTypes::kCollection ||
          !TryGetCollection(gameContent, reward.id, rewardsOut, {}))
        rewardsOut.push_back(reward);
}

void FillMasteryLevelUpRewards(std::int32_t level, const GameContent& gameContent, const IPlayerState& player,
                               std::string_view masteryId, List<Reward>& rewardsOut) {
  // The assignment below runs only when there is a bracket; without this the caller would keep the
  // rewards of an earlier call.
  rewardsOut.clear();
  if (const XpProgression* bracket =
          GetProgressionForLevel(level, gameContent, gameContent.Masteries.at(masteryId).xpProgression))
    rewardsOut =
        GetRewardsAt(level, Constants::UnlockType::kMastery, *bracket, gameContent, player, masteryId);
}

std::int32_t GetSanctuaryXPForRank(const Character& character, const GameContent& gameContent,
                                   const CharacterSplinteredState* state, std::int32_t offset) {
  // Uses find() and not at(), so a character without ranks or a reward list gives 0 and doesn't
  // throw.
  const Rank* ranks = gameContent.Ranks.find(character.ranksArrayId);
  const ProgressionRewardList* list =
      ranks ? gameContent.ProgressionRewards.find(ranks->progressionRewardsArrayId) : nullptr;
  if (!list) return 0;
  // The first entry with the sanctuary id decides and later ones aren't added to it. Unlike
  // GetRewardsAt(), this doesn't check whether the entry is unlocked.
  for (const ProgressionReward& entry : list->progressionRewards)
    if (entry.id == Constants::Currencies::kSanctuary)
      return UserDataUtils::GetReward(entry, state, gameContent, {offset, Constants::UnlockType::kRank})
          .amount;
  return 0;
}

}  // namespace Tessarin::LevelProgressionUtils
