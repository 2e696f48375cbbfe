/*
 * Draws the loot of a mission run in advance and later picks out what the client has collected.
 * drawLoot sorts the drawn rewards into those for victory, for failure, for optional objectives,
 * for objects in the room and for the content of crates. Pick-ups get an id on the way, and
 * findCollected matches these ids with the reported ones. Skipping has no run, so its rewards are
 * put together separately and left undrawn.
 */
#include "backend/game/MissionLoot.h"

#include "Data/Rules/RequirementsUtils.h"
#include "GameData/Currencies.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Rewards.h"
#include "engine/core/Guid.h"

namespace backend::game {
namespace {

List<InteractiveObject> objectsOf(const Player& player, const Stage& stage) {
  const auto* list = player.content.InteractiveObjects.find(stage.difficulty.interactiveObjectsArrayId);
  return list ? list->interactiveObjects : noItems;
}

List<MissionObjectives> objectivesOf(const Player& player, const Stage& stage) {
  const TagObjectives* objectives = stage.objectives(player);
  return objectives ? objectives->missionObjectives : noItems;
}

// Adds the rewards of each required or recommended slot whose character meets the slot's
// condition. The slot's id is the index in the squad; a slot beyond its end or without a character
// gives nothing, and a negative id becomes a huge index and fails the same check.
List<Reward> slotRewardsOf(const Player& player, const Stage& stage,
                           const std::vector<const CharacterSplinteredState*>& squad) {
  List<Reward> rewards;
  for (const auto* slots : {&stage.difficulty.slotRequirements, &stage.difficulty.slotRecommandations})
    for (const SlotRequirement& slot : *slots) {
      const auto index = static_cast<std::size_t>(slot.slotId);
      if (index < squad.size() && squad[index] &&
          RequirementsUtils::Evaluate(slot, *squad[index], player.content, player))
        append(rewards, stage.progressiveRewards(player, slot.progressiveRewardsArrayId));
    }
  return rewards;
}

// The client chooses the look of a currency in the room by its group.
void labelForPickUp(Reward& reward, const Player& player) {
  const auto& currencies = player.definitions.GetCurrencies();
  // A reward whose id isn't a currency keeps its group as it is.
  const auto* currency = std::ranges::find(currencies, reward.id, &DataModels::Currency::id);
  if (currency != currencies.end()) reward.itemSpecificData.groupId = currency->currencyGroup;
}

// A crate in the room has the id of its group, and its content is added to the run's crate rewards.
List<ClaimableReward> drawPickUps(const Player& player, const List<Reward>& rewards, MissionInfo& run,
                                  Random& random) {
  List<ClaimableReward> pickUps = noItems;
  for (Reward& reward : draw(player, rewards, random)) {
    RewardMetaData& data = reward.itemSpecificData;
    // A crate and its content share a group id. For group G, the crate becomes a pick-up with the
    // id G, while each reward inside gets an id of its own and goes to the crate rewards.
    const bool isCrate = reward.type == Constants::RewardTypes::kCollection;
    const bool isInCrate = !isCrate && !data.groupUniqueId.empty();
    // The id and the label must be set before the reward is copied into its list.
    data.rewardUniqueId = isCrate ? data.groupUniqueId : Text(newGuid());
    labelForPickUp(reward, player);
    (isInCrate ? run.crateRewards : pickUps).push_back({reward});
  }
  return pickUps;
}

}  // namespace

// One random generator serves all draws in turn, so changing their order changes the loot that a
// seed gives.
MissionInfo drawLoot(const Player& player, const Stage& stage,
                     const std::vector<const CharacterSplinteredState*>& squad, Random& random) {
  MissionInfo run{.missionUniqueId = newGuid(),
                  .chapterId = stage.chapter.identifier.view(),
                  .missionId = stage.mission.identifier.view(),
                  .difficultyId = stage.difficulty.id,
                  .objectiveRewards = noItems,
                  .interactiveObjects = noItems,
                  .crateRewards = noItems};
  List<Reward> ofVictory = stage.rewards(player);
  append(ofVictory, slotRewardsOf(player, stage, squad));
  for (const MissionObjectives& entry : objectivesOf(player, stage)) {
    const auto& objective = lookUp(player.content.Objectives, entry.objectiveId, "objective");
    // Victory implies a mandatory objective, so its rewards are drawn with the victory's and get
    // no pick-up ids.
    if (objective.isMandatory) {
      append(ofVictory, entry.rewards);
      continue;
    }
    ObjectiveRewardsInfo drops{entry.objectiveId, noItems};
    // Each completion has its own draw: a count of 3 gives three lists, and a count of 0 still
    // gives one.
    for (std::int32_t i = 0; i < std::max(objective.count, 1); ++i)
      drops.rewards.push_back(drawPickUps(player, entry.rewards, run, random));
    run.objectiveRewards.push_back(std::move(drops));
  }
  for (const InteractiveObject& object : objectsOf(player, stage))
    run.interactiveObjects.push_back({object.id, drawPickUps(player, object.rewards, run, random)});
  // Both outcomes are drawn now, though a run ends with only one of them.
  run.missionRewards = draw(player, ofVictory, random);
  run.missionFailedRewards = draw(player, stage.failureRewards(player), random);
  return run;
}

// Goes through the run's rewards and not through the reported ids, so a repeated id adds nothing
// and an unknown one finds nothing.
List<Reward> findCollected(const MissionInfo& run, const List<Text>& rewardIds) {
  List<Reward> collected;
  // Crates themselves are left out, as they only stand for their content, which counts by its own
  // ids.
  const auto collect = [&](const List<ClaimableReward>& rewards) {
    for (const Reward& reward : rewards)
      if (reward.type != Constants::RewardTypes::kCollection &&
          contains(rewardIds, reward.itemSpecificData.rewardUniqueId))
        collected.push_back(reward);
  };
  for (const ObjectiveRewardsInfo& objective : run.objectiveRewards)
    std::ranges::for_each(objective.rewards, collect);
  for (const InteractiveObjectInfo& object : run.interactiveObjects) collect(object.possibleRewards);
  collect(run.crateRewards);
  return collected;
}

// A list of its own replaces only the victory's rewards; those of objects and objectives still
// follow their flags. Objectives count once here, whatever their count, and mandatory ones are
// included. There is no squad, so slots bring nothing.
List<Reward> skipRewardsOf(const Player& player, const Stage& stage) {
  const MissionDifficulty& difficulty = stage.difficulty;
  const Text& ownList = difficulty.progressiveSkipRewardsArrayId;
  List<Reward> rewards = ownList.empty() ? stage.rewards(player) : stage.progressiveRewards(player, ownList);
  if (difficulty.skipIncludesIORewards)
    for (const InteractiveObject& object : objectsOf(player, stage)) append(rewards, object.rewards);
  if (difficulty.skipIncludesObjectiveRewards)
    for (const MissionObjectives& objective : objectivesOf(player, stage)) append(rewards, objective.rewards);
  return rewards;
}

}  // namespace backend::game
