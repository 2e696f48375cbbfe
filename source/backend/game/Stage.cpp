/*
 * Turns ids from the content into a mission at one difficulty and decides whether a player may run
 * it, with which squad, at what price and for which rewards. checkIsPlayable builds on isOpen, and
 * checkSquad asks fitsSlot about each character while the squad grows. Costs, rewards and
 * objectives come from the generated form of the mission when the player's record holds one, and
 * otherwise from the content.
 */
#include "backend/game/Stage.h"

#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Utilities/Constants/Characters.h"
#include "backend/game/Events.h"
#include "backend/game/GeneratedMissions.h"

namespace backend::game {
namespace {

// Null tells the callers to fall back on the content. Otherwise the pointer leads into the
// player's record, so don't keep it across a change of generatedMissions.
const GeneratedMissionServerData* generatedFormOf(const Mission& mission, const Player& player) {
  const GeneratedMissionSplinteredState* part = player.record.generatedMissions.find(mission.identifier);
  return part ? &part->data : nullptr;
}

// The first matching tag decides, and later ones are ignored. Without objectives or such a tag the
// result is None, which fitsSlot takes as no demand.
FactionTag factionOf(const Stage& stage, const Player& player) {
  if (const TagObjectives* objectives = stage.objectives(player))
    for (const Tag& tag : objectives->missionTags)
      if (tag.tagSetType == "FactionsTags" && tag.maskType == "Include")
        return static_cast<FactionTag>(tag.mask);
  return FactionTag::None;
}

bool fitsSlot(const Stage& stage, const Player& player, const CharacterSplinteredState& character,
              std::size_t slot) {
  List<SlotRequirement> requirements;
  // Keeps only the requirements of this slot. The ids and the slot differ in signedness, so
  // cmp_equal makes sure that a negative id matches no slot.
  for (const SlotRequirement& each : stage.difficulty.slotRequirements)
    if (std::cmp_equal(each.slotId, slot)) requirements.push_back(each);
  if (!RequirementsUtils::Evaluate(requirements, &character, player.content, player)) return false;

  const auto& definition = lookUp(player.content.Characters, character.data.definitionId, "character");
  // Slot 0 takes only a hero, and a mission that forces one takes no other.
  if (slot == 0) {
    const Text& onlyHero = stage.mission.forceEquipHandlerId;
    return definition.type == Constants::CharacterTypes::kHero &&
           (onlyHero.empty() || onlyHero == definition.id);
  }
  // From here on the slot is a companion's. If a faction is required, a companion without a
  // faction bonus fails just as one with the wrong faction does.
  const FactionTag faction =
      RequirementsUtils::GetRequiredCompanionFaction(stage.mission, factionOf(stage, player));
  const auto bonus = player.TryGetCharacterFactionBonus(definition, player.content);
  return definition.type == Constants::CharacterTypes::kCompanion &&
         (faction <= FactionTag::None || (bonus && bonus->Faction == faction));
}

}  // namespace

Stage Stage::find(const GameContent& content, const Text& chapterId, const Text& missionId,
                  const Text& difficultyId) {
  // Each lookup runs only if the one before it succeeded, so the single test of the difficulty
  // covers all four. A mission that exists in another chapter ends up null here too.
  const ChapterGroup* group = content.TryGetChapterGroupFromChapterId(chapterId);
  const Chapter* chapter = group ? group->TryGetChapter(chapterId) : nullptr;
  const Mission* mission = chapter ? chapter->TryGetMission(missionId) : nullptr;
  const MissionDifficulty* difficulty = mission ? mission->TryGetDifficulty(difficultyId) : nullptr;
  if (!difficulty)
    throw Refusal::ofUnknown("there is no " + difficultyId + " of " + missionId + " in " + chapterId);
  return {*group, *chapter, *mission, *difficulty};
}

Stage Stage::find(const GameContent& content, const Text& missionId) {
  const Chapter* chapter = content.TryGetChapterFromMissionId(missionId);
  // The chapter was found by this very mission id, which is why the mission is dereferenced
  // without a test.
  const MissionDifficulty* difficulty =
      chapter ? chapter->TryGetDifficulty(*chapter->TryGetMission(missionId)) : nullptr;
  if (!difficulty) throw Refusal::ofUnknown("there is no mission '" + missionId + "'");
  return find(content, chapter->identifier, missionId, difficulty->id);
}

bool Stage::isOpen(const Player& player) const {
  // The tutorial mission isn't on the map. Whoever has begun with a sign-in plays it once.
  const bool isTutorial = mission.identifier == player.content.GetGameConstants().fTUEMissionId &&
                          !MissionHistoryUtils::IsCompleted(player.GetMissionHistory(mission.identifier));
  // The tutorial is excused only from the group being enabled. The event and the requirements of
  // chapter, mission and difficulty still apply to it.
  return (group.isEnabled || isTutorial) && (group.eventId.empty() || isEventOpen(player, group.eventId)) &&
         player.meets(chapter.visibilityRequirements) && player.meets(chapter.requirements) &&
         player.meets(mission.requirements) && player.meets(difficulty.requirements);
}

void Stage::checkIsPlayable(const Player& player) const {
  // A generated mission also needs its generated form in the player's record, even when everything
  // else about it is open.
  if (!isOpen(player) || (isGenerated(mission) && !generatedFormOf(mission, player)))
    throw Refusal::ofRule("requirementsNotMet", mission.identifier + " isn't open to the player");
  if (MissionHistoryUtils::IsMaxRepetitionsCompleted(player.GetMissionHistory(mission.identifier), mission,
                                                     player.exactTime()))
    throw Refusal::ofRule("maxRepetitionsReached", mission.identifier + " can't be played again now");
}

std::vector<const CharacterSplinteredState*> Stage::checkSquad(Player& player,
                                                               const List<Text>& objectIds) const {
  // The hero can't be left out, whereas any later id may be empty.
  if (objectIds.empty() || objectIds.front().empty() ||
      objectIds.size() > 1 + Constants::MaxCompanionCount::kDefault)
    throw Refusal::ofInput("a squad is a hero and up to three companions");
  std::vector<const CharacterSplinteredState*> squad;
  for (const Text& id : objectIds) {
    // An empty id keeps its place as null, so an index into the result is still the slot number.
    const CharacterSplinteredState* character = id.empty() ? nullptr : &player.character(id);
    if (character) {
      player.checkIsFree(*character);
      // The character isn't in the list yet, so squad.size() is the slot that he is about to take.
      // With a hero, an empty id and a companion, the companion is tested for slot 2.
      if (std::ranges::count(squad, character) > 0 || !fitsSlot(*this, player, *character, squad.size()))
        throw Refusal::ofRule("invalidSquad",
                              character->data.definitionId + " can't take this place in the squad");
    }
    squad.push_back(character);
  }
  return squad;
}

List<Cost> Stage::costs(const Player& player) const {
  if (const auto* generated = generatedFormOf(mission, player)) return generated->difficulty.costList.costs;
  return UserDataUtils::GetProgressiveMissionCosts(
      difficulty.progressiveCostsArrayId, player, player.content,
      {player.GetMissionHistory(mission.identifier), difficulty.id});
}

List<Reward> Stage::rewards(const Player& player) const {
  const auto* generated = generatedFormOf(mission, player);
  return generated ? generated->difficulty.rewards
                   : progressiveRewards(player, difficulty.progressiveRewardsArrayId);
}

List<Reward> Stage::failureRewards(const Player& player) const {
  const auto* generated = generatedFormOf(mission, player);
  return generated ? generated->difficulty.failureRewards
                   : progressiveRewards(player, difficulty.progressiveFailureRewardsArrayId);
}

// Of the content's objectives only the first entry counts.
const TagObjectives* Stage::objectives(const Player& player) const {
  if (const auto* generated = generatedFormOf(mission, player)) return &generated->tagObjective;
  return mission.tagObjectives.empty() ? nullptr : &mission.tagObjectives.front();
}

// The player's history with the mission goes into the choice, so the rewards can differ from one
// run to the next.
List<Reward> Stage::progressiveRewards(const Player& player, const Text& rewardsArrayId) const {
  return UserDataUtils::GetProgressiveMissionRewards(
      rewardsArrayId, player, player.content, {player.GetMissionHistory(mission.identifier), difficulty.id});
}

}  // namespace backend::game
