/*
 * Answers the requests to buy characters and to raise their level, rank or equipment. The three
 * upgrades work alike: they find the player's character and its definition, check the limits, take
 * the payment, raise a number by one and report the deed. The payment comes after the checks, so
 * that a request they refuse costs nothing, and before the increase, because the price depends on
 * the current value. Bought characters go through addCharacter, which other code can also call to
 * add one without payment.
 */
#include "backend/game/Characters.h"

#include "Data/Requests/Characters.h"
#include "Data/Rules/EquipmentRules.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Constants/Characters.h"
#include "backend/game/Deed.h"
#include "backend/game/Game.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

const DataModels::Character& characterDefinition(const Player& player, const Text& id) {
  return lookUp(player.content.Characters, id, "character");
}

// Names both the id and the type, so that a deed can be matched to one character or to a whole
// kind.
void reportOf(Player& player, const char* trigger, const DataModels::Character& definition) {
  report(player, {trigger, {{"characterId", definition.id}, {"characterType", definition.type}}});
}

// Heroes need nothing more. Any other character needs an enabled companion whose id has the
// prefix: for "x" that is "Comp_x".
bool canBeOwned(const Player& player, const DataModels::Character& definition) {
  const CompanionData* companion = player.content.Companions.find("Comp_" + definition.id);
  return definition.type == Constants::CharacterTypes::kHero || (companion && companion->isEnabled);
}

void buyCharacter(const BuyCharacterRequest& asked, Player& player) {
  const auto& definition = characterDefinition(player, asked.body.characterId);
  // Checked before the payment, because addCharacter silently does nothing for an owned character
  // and the price would be lost.
  if (player.record.characters.contains(definition.id))
    throw Refusal::ofRule("alreadyOwned", "the player has " + definition.id + " already");
  // A character without an entry in the costs is free.
  if (const CostList* price = player.content.Costs.find(definition.costsArrayId)) player.pay(price->costs);
  addCharacter(player, definition.id);
}

void levelUp(const LevelUpRequest& asked, Player& player) {
  CharacterSplinteredState& character = player.character(asked.body.characterId);
  const auto& definition = characterDefinition(player, character.data.definitionId);
  if (character.data.level >= UserDataUtils::GetMaxLevelForCurrentRank(definition, character, player.content))
    throw Refusal::ofRule("maxLevelReached", definition.id + " has the highest level of its rank");
  // Priced by the level that the character has now: going from 4 to 5 uses the costs for 4.
  player.pay(
      UserDataUtils::GetLevelUpCosts(definition, character, player.content, character.data.level).costs);
  ++character.data.level;
  reportOf(player, "characterLevelUp", definition);
}

// Judges the entries by the character as it is at the time of the call. Without a reward list the
// result is empty.
List<Reward> rewardsOfRank(const CharacterSplinteredState& character, const Rank& ranks,
                           const GameContent& content) {
  List<Reward> rewards;
  if (const ProgressionRewardList* list = content.ProgressionRewards.find(ranks.progressionRewardsArrayId))
    for (const ProgressionReward& entry : list->progressionRewards)
      if (UserDataUtils::IsUnlocked(&entry.unlock, &character, content))
        rewards.push_back(UserDataUtils::GetReward(entry, &character, content));
  return rewards;
}

void rankUp(const RankUpCharacterRequest& asked, Player& player) {
  const GameContent& content = player.content;
  CharacterSplinteredState& character = player.character(asked.body.characterId);
  const auto& definition = characterDefinition(player, character.data.definitionId);
  // This limit comes from the definition alone, while the next check also depends on the
  // character's own state.
  if (character.data.rank >= UserDataUtils::GetMaxRank(definition, content))
    throw Refusal::ofRule("maxRankReached", definition.id + " has the highest rank");
  if (UserDataUtils::IsAtCurrentMaxRank(definition, character, content))
    throw Refusal::ofRule("levelTooLow", definition.id + " needs a higher level for the next rank");
  player.pay(UserDataUtils::GetRankUpCosts(definition, character, content, character.data.rank).costs);
  ++character.data.rank;
  // Has to follow the increase, so that the rewards unlocked by the new rank are included.
  give(player, rewardsOfRank(character, content.Ranks.at(definition.ranksArrayId), content));
  reportOf(player, "characterRankUp", definition);
}

// Returns a reference into the content. A character without an equipment list gets the same
// refusal as an unknown id.
const Equipment& equipmentOf(const DataModels::Character& definition, const Text& id,
                             const GameContent& content) {
  if (const EquipmentList* list = content.Equipments.find(definition.equipmentArrayId))
    for (const Equipment& equipment : list->equipments)
      if (equipment.id == id) return equipment;
  throw Refusal::ofUnknown(definition.id + " has no equipment '" + id + "'");
}

// Adds the piece if necessary, because newer content may have given the character one that its state doesn't
// list.
CharacterEquipmentData& pieceOf(CharacterSplinteredState& character, const Equipment& equipment) {
  // The result refers to an element of the character's list, so adding another piece may
  // invalidate it. An added piece starts at level 1.
  auto& pieces = character.data.equipments;
  CharacterEquipmentData* piece = std::ranges::find(pieces, equipment.id, &CharacterEquipmentData::id);
  return piece != pieces.end() ? *piece : pieces.emplace_back(CharacterEquipmentData{equipment.id, 1});
}

void upgradeEquipment(const UpgradeEquipmentRequest& asked, Player& player) {
  const GameContent& content = player.content;
  CharacterSplinteredState& character = player.character(asked.body.characterId);
  const auto& definition = characterDefinition(player, character.data.definitionId);
  const Equipment& equipment = equipmentOf(definition, asked.body.equipmentId, content);
  const Unlock* lock = GetLockStatusFromSourceId(equipment.unlockType, equipment.unlockSourceId, content);
  if (!UserDataUtils::IsUnlocked(lock, &character, content))
    throw Refusal::ofRule("requirementsNotMet", equipment.id + " is still locked");
  // Comes after the check of the lock, so that a locked piece isn't added to the state by a
  // refused request.
  CharacterEquipmentData& piece = pieceOf(character, equipment);
  if (piece.level >= equipment.maxLevel)
    throw Refusal::ofRule("maxLevelReached", equipment.id + " has the highest level");
  // The result isn't used. The call makes a missing price list fail here, before anything is paid
  // or raised.
  lookUp(content.ProgressionCosts, equipment.progressionCostsArrayId, "price");
  player.pay(GetEquipmentUpgradeCosts(equipment, &character, content, piece.level).costs);
  ++piece.level;
  reportOf(player, "equipmentUpgraded", definition);
}

}  // namespace

void answerCharacters(Game& game) {
  game.answer(buyCharacter);
  game.answer(levelUp);
  game.answer(rankUp);
  game.answer(upgradeEquipment);
}

void addCharacter(Player& player, const Text& definitionId) {
  const auto& definition = characterDefinition(player, definitionId);
  // Checked even when the player has the character already, so a definition that can't be owned is
  // refused in any case.
  if (!canBeOwned(player, definition)) throw Refusal::ofInput("players can't own " + definition.id);
  Map<CharacterSplinteredState>& characters = player.record.characters;
  if (characters.contains(definition.id)) return;
  // Numbered by the count of characters: with two owned, the new one is "c3". This stays unique
  // only as long as characters aren't removed from the record. The record's key is the
  // definition's id, not this one.
  auto character =
      player.newPart<CharacterSplinteredState>("character", "c" + std::to_string(characters.size() + 1));
  character.data = {.rank = 1, .equipments = noItems, .definitionId = definition.id.view(), .level = 1};
  // Adds locked pieces too. The lock matters only in upgradeEquipment.
  if (const EquipmentList* list = player.content.Equipments.find(definition.equipmentArrayId))
    for (const Equipment& equipment : list->equipments) pieceOf(character, equipment);
  // Stored before the report, so that whatever reacts to the deed finds the character in the
  // record.
  characters[definition.id] = std::move(character);
  reportOf(player, "characterUnlocked", definition);
}

}  // namespace backend::game
