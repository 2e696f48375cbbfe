/*
 * Reads the level of a hero's piece of equipment and lists the costs of upgrading it, leaving out
 * entries that are still locked for him.
 */
#include "Data/Rules/EquipmentRules.h"

#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"

namespace Tessarin {

std::int32_t GetPieceLevel(const Equipment& equipment, const CharacterSplinteredState* hero) {
  const CharacterEquipmentData* owned = UserDataUtils::GetEquipmentData(&equipment, hero);
  return owned ? owned->level : 1;
}

CostList GetEquipmentUpgradeCosts(const Equipment& equipment, const CharacterSplinteredState* hero,
                                  const GameContent& content, std::int32_t level) {
  CostList costs{.costs = noItems};
  const ProgressionCostList* prices = content.ProgressionCosts.find(equipment.progressionCostsArrayId);
  if (!prices) return costs;
  // An owned level of 4 and a given level of 6 make 2. This shifts the price alone; the unlock
  // test below sees the hero as he is.
  const std::int32_t levelsAbove = level - GetPieceLevel(equipment, hero);
  for (const ProgressionCost& price : prices->progressionCosts)
    if (UserDataUtils::IsUnlocked(&price.unlock, hero, content))
      costs.costs.push_back(
          UserDataUtils::GetCost(price, hero, content, {levelsAbove, price.progressionType.view()}));
  return costs;
}

}  // namespace Tessarin
