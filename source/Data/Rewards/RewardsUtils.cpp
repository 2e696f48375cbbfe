/*
 * Converts rewards between the content's and the backend's types, filters them for use or display,
 * and applies subscription perks to their amounts. The functions keep no state: player, content
 * and lists come in as arguments. Requirement checks for filtering and display go through
 * ValidateRewardRequirements. For perks, FillVIPPerkSources yields the source ids of a mission,
 * which ApplySubscriptionPerks can take to find the matching perks by HasAnySource.
 */
#include "Data/Rewards/RewardsUtils.h"

#include <set>

#include "Data/Rules/RequirementsUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Rewards.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Records.h"

namespace Tessarin::RewardsUtils {
namespace {

// Levels are recognized by type but experience by id, so a reward with one of these ids is hidden
// whatever its type.
bool IsRewardShowable(const Reward& reward) {
  static constexpr std::string_view experienceIds[] = {"Sanctuary", "M1", "M2", "M3", "M4",
                                                       "M5",        "M6", "M7", "M8", "M9"};
  return reward.type != Constants::RewardTypes::kLevel &&
         std::ranges::count(experienceIds, reward.id.view()) == 0;
}

// "Addition" perks and unknown types leave the amount as it is; ApplySubscriptionPerks handles
// additions in a separate pass. A division by 0 is ignored.
float ApplyPerkToAmount(float amount, const SubscriptionPerk& perk) {
  if (perk.type == "Multiplication") return amount * perk.value;
  if (perk.type == "Division" && perk.value != 0) return amount / perk.value;
  return amount;
}

// The pointers refer to perks inside vips, which must stay unchanged while they are in use. A perk
// is listed once per subscription even if several of its sources match.
std::vector<const SubscriptionPerk*> GetApplicablePerks(const Map<VIP>& vips, const List<Text>& sourceIds,
                                                        const IPlayerState& player) {
  std::vector<const SubscriptionPerk*> perks;
  for (const auto& [id, vip] : vips)
    if (player.IsSubscribed(vip.id))
      for (const SubscriptionPerk& perk : vip.perks)
        if (HasAnySource(perk, sourceIds)) perks.push_back(&perk);
  return perks;
}

}  // namespace

Reward ToReward(const Models::ReceivedReward& receivedReward) {
  return {{receivedReward.id, receivedReward.amount, receivedReward.type}};
}

void ToRewards(const List<Models::ReceivedReward>& receivedRewards, List<Reward>& rewards) {
  for (const auto& each : receivedRewards) rewards.push_back(ToReward(each));
}

Reward ToReward(const ProgressionReward& progressionReward, std::int32_t amount) {
  return {{progressionReward.id, std::max(amount, 0), progressionReward.type},
          progressionReward.itemSpecificData};
}

// The way back through ToReward drops the item-specific data, so a reward that makes the round
// trip loses its requirements and its crate origin.
Models::ReceivedReward ToReceivedReward(const Reward& reward) {
  return {.id = reward.id,
          .type = reward.type,
          .amount = reward.amount,
          .itemSpecificData = reflect::toValue(reward.itemSpecificData)};
}

Reward FromAldoranToDataModels(const Models::Reward& aldoranReward) {
  return {{aldoranReward.id, static_cast<std::int32_t>(aldoranReward.amount), aldoranReward.type}};
}

void FromAldoranToDataModels(const List<Models::Reward>& aldoranRewards, List<Reward>& rewards) {
  for (const auto& each : aldoranRewards) rewards.push_back(FromAldoranToDataModels(each));
}

bool ValidateRewardRequirements(const Reward& reward, const IPlayerState& player,
                                const GameContent& gameContent) {
  return RequirementsUtils::Evaluate(reward.itemSpecificData.requirements, player, gameContent);
}

List<Reward> FilterBySatisfiedRequirements(const List<Reward>& rewards, const IPlayerState& player,
                                           const GameContent& gameContent) {
  if (!rewards.present()) return {};
  // Starts as a present list without entries, so "nothing satisfied" stays distinct from an absent
  // list.
  List<Reward> satisfied = noItems;
  for (const Reward& reward : rewards)
    if (ValidateRewardRequirements(reward, player, gameContent)) satisfied.push_back(reward);
  return satisfied;
}

// The result follows the order of the predictions but holds the entries of rewards, including
// their item-specific data. Matches aren't used up: two equal predictions return the same reward
// twice.
List<Reward> FilterByPredictedRewards(const List<Reward>& rewards, const List<Reward>& predictedRewards) {
  List<Reward> matches = noItems;
  for (const Reward& predicted : predictedRewards) {
    const auto* match = std::ranges::find_if(rewards, [&](const Reward& reward) {
      return reward.id == predicted.id && reward.type == predicted.type && reward.amount == predicted.amount;
    });
    if (match != rewards.end()) matches.push_back(*match);
  }
  return matches;
}

bool IsSkippedMissionRewardShowable(const Reward& reward) {
  return reward.type != Constants::RewardTypes::kEffect;
}

bool IsForTheFightOnly(std::string_view rewardType) {
  using namespace Constants::RewardTypes;
  return rewardType == kEffect || rewardType == kHeroAbility || rewardType == kCompanionAbility ||
         rewardType == kHeroAndCompanionAbility;
}

void GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards, bool openGacha,
                         const IPlayerState& player, const GameContent& gameContent) {
  // Holds views of the ids in allRewards, so displayedRewards must be a different list; appending
  // to the same one could invalidate them.
  std::set<std::string_view> shownCrates;
  for (const Reward& reward : allRewards) {
    if (reward.amount < 1 || !IsRewardShowable(reward) ||
        !ValidateRewardRequirements(reward, player, gameContent))
      continue;
    if (openGacha) {
      if (reward.type != Constants::RewardTypes::kCollection) displayedRewards.push_back(reward);
      continue;
    }
    const RewardMetaData& origin = reward.itemSpecificData;
    const bool hasOrigin = !origin.groupId.empty() || !origin.groupUniqueId.empty();
    // Three rewards with the same crate id produce one crate entry: the first adds it and the
    // others stop here. Rewards without an origin are exempt, or else a crate that has a group id
    // but no unique id would hide them.
    if (hasOrigin && shownCrates.contains(origin.groupUniqueId.view())) continue;
    const RewardCollection* collection = FindNamed(gameContent.RewardCollections, origin.groupId);
    // The rewards of a collection that is no gacha crate, or that the content doesn't know, are
    // shown one by one.
    if (collection && collection->IsGacha()) {
      shownCrates.insert(origin.groupUniqueId.view());
      displayedRewards.push_back({{origin.groupId, 1, Constants::RewardTypes::kCollection}, origin});
    } else {
      displayedRewards.push_back(reward);
    }
  }
}

void ApplySubscriptionPerks(List<Reward>& rewards, const Map<VIP>& vips, const List<Text>& sourceIds,
                            const IPlayerState& player) {
  const auto perks = GetApplicablePerks(vips, sourceIds, player);
  for (Reward& reward : rewards) {
    // The perks are combined as a float because rounding at every step would drift: 3 with two
    // perks of 1.5 becomes 6.75 and then 7, whereas rounding in between would give 8.
    auto amount = static_cast<float>(reward.amount);
    for (const SubscriptionPerk* perk : perks)
      if (perk->currencyId == reward.id) amount = ApplyPerkToAmount(amount, *perk);
    reward.amount = toInt(std::round(amount));
  }
  // Additions come after the loop above, so they are not multiplied themselves. A perk adds one
  // reward, even if several share the currency.
  for (const SubscriptionPerk* perk : perks) {
    if (perk->type != "Addition") continue;
    // Searched anew for each perk, because push_back may move the list. The first match wins, so
    // an earlier addition, which stands at the end, isn't found before the original.
    const Reward* raised =
        std::ranges::find(rewards, static_cast<const Text&>(perk->currencyId), &Reward::id);
    if (raised != rewards.end())
      rewards.push_back({{raised->id, toInt(std::round(perk->value)), raised->type}});
  }
}

// One common source is enough; if either list is empty, the result is false.
bool HasAnySource(const SubscriptionPerk& perk, const List<Text>& sourceIds) {
  return std::ranges::any_of(
      perk.sources, [&](const PerkSource& source) { return std::ranges::count(sourceIds, source.id) > 0; });
}

void FillVIPPerkSources(List<Text>& vipPerkSources, std::string_view missionId,
                        const GameContent& gameContent) {
  vipPerkSources.clear();
  const Chapter* chapter = gameContent.TryGetChapterFromMissionId(missionId);
  const ChapterGroup* group =
      chapter ? gameContent.TryGetChapterGroupFromChapterId(chapter->identifier) : nullptr;
  // A group is looked up only for a known chapter, so past this point the chapter is not null
  // either.
  if (!group) return;
  // The list starts with a general source for the kind of mission, followed by the chapter's own.
  vipPerkSources.push_back(group->category == reflect::nameOf(ChapterCategory::Event) ? "EventMission"
                                                                                      : "StandardMission");
  for (const Text& source : chapter->perkSources) vipPerkSources.push_back(source);
}

}  // namespace Tessarin::RewardsUtils
