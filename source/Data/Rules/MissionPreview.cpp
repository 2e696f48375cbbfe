/*
 * Works out what a mission will bring and cost before it is played, and which chapter the player
 * should be shown. Rewards and costs come from a generated mission when there is one, otherwise
 * from the progression lists in the content. Rewards then pass through several steps whose order
 * matters: objectives, objects in the room, removal of owned characters, and subscription perks.
 * The chapter functions share one backward search and return pointers into the content, which must
 * outlive them.
 */
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Rewards.h"
#include "engine/reflection/Enumeration.h"

namespace Tessarin::UserDataUtils {
namespace {

template <class Condition>
const Chapter* FindLastChapter(const ChapterGroup& group, const Condition& condition) {
  // The index is tested before it is decreased, so the unsigned value is never used after passing
  // 0: with 3 chapters it visits 2, 1, 0, and with none it stops at once.
  for (std::size_t index = group.chapters.size(); index-- > 0;)
    if (condition(group.chapters[index])) return &group.chapters[index];
  return nullptr;
}

}  // namespace

List<Reward> GetProgressiveMissionRewards(std::string_view rewardsArrayId, const IPlayerState& player,
                                          const GameContent& gameContent, MissionProgress mission) {
  List<Reward> rewards = noItems;
  const ProgressionRewardList* entries = FindNamed(gameContent.ProgressionRewards, rewardsArrayId);
  // An unknown id simply means no rewards.
  if (!entries) return rewards;
  for (const ProgressionReward& entry : entries->progressionRewards) {
    Reward reward = GetMissionReward(entry, player, gameContent, mission);
    // The requirements are checked on the finished reward, not on the entry it was made from.
    if (RewardsUtils::ValidateRewardRequirements(reward, player, gameContent))
      rewards.push_back(std::move(reward));
  }
  return rewards;
}

List<Cost> GetProgressiveMissionCosts(std::string_view costsArrayId, const IPlayerState& player,
                                      const GameContent& gameContent, MissionProgress mission) {
  List<Cost> costs = noItems;
  // A blank id means that the mission is free. Any other id is expected to be in the content, as
  // there is no fallback for it here.
  if (isBlank(costsArrayId)) return costs;
  for (const ProgressionCost& entry : gameContent.ProgressionCosts.at(costsArrayId).progressionCosts)
    costs.push_back(GetMissionCost(entry, player, gameContent, mission));
  return costs;
}

void PopulateMissionRewards(const Mission& mission, const MissionDifficulty& difficulty,
                            const UserDataController& userData, const GameContent& gameContent,
                            List<Reward>& rewards) {
  const auto addThoseThatApply = [&](const List<Reward>& candidates) {
    for (const Reward& reward :
         RewardsUtils::FilterBySatisfiedRequirements(candidates, userData, gameContent))
      rewards.push_back(reward);
  };
  // The list is an output only; what the caller had in it is lost.
  rewards.clear();
  // Generated rewards replace the progressive ones rather than adding to them. They still have to
  // be filtered here, while GetProgressiveMissionRewards() has already done so for its own.
  if (const auto* generated =
          userData.GetGeneratedMissionDataController().GetGeneratedMissionRewards().find(mission.identifier))
    addThoseThatApply(*generated);
  else
    rewards = GetProgressiveMissionRewards(difficulty.progressiveRewardsArrayId, userData, gameContent,
                                           {userData.GetMissionHistory(mission.identifier), difficulty.id});

  // Only the first set of objectives counts for the preview.
  if (!mission.tagObjectives.empty())
    for (const MissionObjectives& objective : mission.tagObjectives.front().missionObjectives)
      addThoseThatApply(objective.rewards);

  // The hero may miss what lies in the room, and who wins at once finds nothing there. So it isn't added to what
  // the victory itself brings, nor is what a crate there may hold. Medicine is used up in the fight.
  std::set<Text> ofVictory;
  // Taken once, before the objects are added. A reward that two objects hold is therefore added
  // for both, but one that the victory brings is added for neither.
  for (const Reward& reward : rewards) ofVictory.insert(reward.id);
  if (const auto* objects = FindNamed(gameContent.InteractiveObjects, difficulty.interactiveObjectsArrayId))
    for (const InteractiveObject& object : objects->interactiveObjects) {
      List<Reward> others = noItems;
      std::ranges::copy_if(object.rewards, std::back_inserter(others), [&](const Reward& reward) {
        return !ofVictory.contains(reward.id) && !RewardsUtils::IsForTheFightOnly(reward.type) &&
               reward.type != Constants::RewardTypes::kCollection &&
               reward.type != Constants::RewardTypes::kLootTable;
      });
      addThoseThatApply(others);
    }

  // This has to follow all the sources above, because a character may come from any of them.
  // remove_if only moves the rest forward and returns the leftover tail, which is then erased.
  const auto owned = std::ranges::remove_if(rewards, [&](const Reward& reward) {
    return reward.type == Constants::RewardTypes::kCharacter &&
           userData.GetOwnedCharacters().contains(reward.id);
  });
  if (!owned.empty()) rewards.erase(owned.begin(), owned.end());

  List<Text> perkSources;
  RewardsUtils::FillVIPPerkSources(perkSources, mission.identifier, gameContent);
  // Perks come last, so they work on the list without the characters already owned.
  RewardsUtils::ApplySubscriptionPerks(rewards, gameContent.VIPs, perkSources, userData);
}

void PopulateMissionCosts(std::string_view missionId, const MissionDifficulty& difficulty,
                          const UserDataController& userData, const GameContent& gameContent,
                          List<Cost>& costs) {
  // The same choice as for the rewards, so that both sides of the preview describe the same
  // mission.
  const auto* generated =
      userData.GetGeneratedMissionDataController().GetGeneratedMissionCosts().find(missionId);
  costs = generated ? *generated
                    : GetProgressiveMissionCosts(difficulty.progressiveCostsArrayId, userData, gameContent,
                                                 {userData.GetMissionHistory(missionId), difficulty.id});
}

ChapterAndGroup GetLastUnlockedChapterAndGroup(const UserDataController& userData,
                                               const GameContent& gameContent) {
  std::vector<const ChapterGroup*> lastFirst;
  // Inserting at the front reverses the content's order, so the search below begins with the
  // latest group.
  for (const auto& [id, group] : gameContent.ChapterGroups)
    if (group.category == reflect::nameOf(ChapterCategory::Standard))
      lastFirst.insert(lastFirst.begin(), &group);
  if (lastFirst.empty()) return {};

  // Open and not yet completed. If the last group has no such chapter but the one before it does,
  // the result comes from the earlier group.
  const auto isStillToPlay = [&](const Chapter& chapter) {
    return RequirementsUtils::Evaluate(chapter.requirements, userData, gameContent) &&
           !userData.GetMissionHistoryDataController().IsChapterCompleted(chapter.identifier);
  };
  for (const ChapterGroup* group : lastFirst)
    if (const Chapter* chapter = FindLastChapter(*group, isStillToPlay)) return {chapter, group};
  // Nothing is left to play, so the very last chapter is returned, whether it is completed or
  // still locked. The chapter is null if that group has none.
  const ChapterGroup* last = lastFirst.front();
  return {last->chapters.empty() ? nullptr : &last->chapters.back(), last};
}

// Unlike the function above, this one ignores whether a chapter is completed.
const Chapter* GetLastUnlockedChapterInChapterGroup(const ChapterGroup& group, const IPlayerState& player,
                                                    const GameContent& gameContent) {
  const Chapter* open = FindLastChapter(group, [&](const Chapter& chapter) {
    return RequirementsUtils::Evaluate(chapter.requirements, player, gameContent);
  });
  // When no chapter is open, the first one stands in although it is locked, so null is returned
  // only for a group without chapters.
  return open || group.chapters.empty() ? open : &group.chapters.front();
}

}  // namespace Tessarin::UserDataUtils
