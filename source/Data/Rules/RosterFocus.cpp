/*
 * Turns a focus on levels or equipment into the id of the owned character it suits best. FindSteps
 * lists the prices of the steps open to one character, and ResolveRosterFocus ranks the characters
 * who have a step. The result is empty when no character of the wanted type has one.
 */
#include "Data/Rules/RosterFocus.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/EquipmentRules.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"

namespace Tessarin {
namespace {

constexpr std::string_view kLevelFocus = "Level", kEquipmentFocus = "Equipment";

// The prices of the steps that the character can take now.
std::vector<CostList> FindSteps(std::string_view focus, const Character& character,
                                const CharacterSplinteredState& state, const GameContent& content) {
  if (focus == kLevelFocus) {
    // At the limit there is no next level to price, and the empty result rules the character out.
    if (UserDataUtils::IsAtCurrentMaxLevel(character, state, content)) return {};
    return {UserDataUtils::GetLevelUpCosts(character, state, content, state.data.level)};
  }
  std::vector<CostList> steps;
  const EquipmentList* list = content.Equipments.find(character.equipmentArrayId);
  if (!list) return steps;
  for (const Equipment& piece : list->equipments)
    if (CanUpgradePiece(piece, state, content))
      steps.push_back(GetEquipmentUpgradeCosts(piece, &state, content, GetPieceLevel(piece, &state)));
  return steps;
}

}  // namespace

Text ResolveRosterFocus(const Text& focus, std::string_view characterType, const UserDataController& player,
                        const GameContent& content) {
  // Any other focus is passed through unchanged.
  if (focus != kLevelFocus && focus != kEquipmentFocus) return focus;
  Text best;
  std::pair<bool, std::int32_t> rankOfBest;  // Whether he can pay, and the level.
  for (const auto& [id, state] : player.GetOwnedCharacters()) {
    const Character* character = content.Characters.find(id);
    if (!character || character->type != characterType) continue;
    const std::vector<CostList> steps = FindSteps(focus, *character, state, content);
    if (steps.empty()) continue;
    // One affordable step is enough; the prices aren't added up.
    const bool canPay = std::ranges::any_of(
        steps, [&](const CostList& price) { return UserDataUtils::CanAfford(price, player); });
    // Pairs compare their first members first, so an affordable step at level 3 beats an
    // unaffordable one at level 40.
    const std::pair rank(canPay, state.data.level);
    // On a tie the character found earlier stays.
    if (!best.empty() && rank <= rankOfBest) continue;
    best = character->id;
    rankOfBest = rank;
  }
  return best;
}

}  // namespace Tessarin
