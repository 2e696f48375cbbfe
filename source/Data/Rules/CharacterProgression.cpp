/*
 * Computes what a character's next level or rank costs, how far he can rise and which enemy types
 * he has an advantage over. A character definition holds the ids of tables in the game content, so
 * the functions look up a table and then pick the entries that fit. The price functions take the
 * level or rank apart from the owned state, so a price can be asked for a step that he hasn't
 * reached; an offset bridges the two.
 */
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"

namespace Tessarin::UserDataUtils {
namespace {

const XpProgressionList& GetLevelBands(const Character& definition, const GameContent& gameContent) {
  return gameContent.XpProgressions.at(definition.levelsArrayId);
}

}  // namespace

const XpProgression* GetCurrentXpProgression(const List<XpProgression>& bands, std::int32_t level) {
  // Takes the first band that reaches the level, so the bands must be in rising order of maxLevel.
  // With bands up to 10 and 20, level 10 gets the first, 11 the second and 21 none.
  for (const XpProgression& band : bands)
    if (band.maxLevel >= level) return &band;
  return nullptr;
}

CostList GetLevelUpCosts(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent, std::int32_t level) {
  CostList price{noItems};
  const XpProgression* band =
      GetCurrentXpProgression(GetLevelBands(definition, gameContent).xpProgressions, level);
  if (!band) return price;
  // The band is that of the present level, but conditions and formulas see the level that is bought.
  const ScalingOffset offset{level - state.data.level + 1, Constants::UnlockType::kLevel};
  // With an owned level of 5 and a given level of 7, the offset is 3, which leads to level 8.
  for (const ProgressionCost& entry :
       gameContent.ProgressionCosts.at(band->progressionCostsArrayId).progressionCosts)
    if (IsUnlocked(&entry.unlock, &state, gameContent, offset))
      price.costs.push_back(GetCost(entry, &state, gameContent, offset));
  return price;
}

CostList GetRankUpCosts(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent, std::int32_t displayedRank) {
  CostList price{noItems};
  const Rank* ranks = FindNamed(gameContent.Ranks, definition.ranksArrayId);
  // An empty price can thus mean that there is no rank left to buy, not that the next one is free.
  if (!ranks || displayedRank >= ranks->maxRank) return price;
  const ProgressionCostList* entries = gameContent.ProgressionCosts.find(ranks->progressionCostsArrayId);
  if (!entries) return price;

  const ScalingOffset offset{displayedRank - state.data.rank + 1, Constants::UnlockType::kRank};
  for (const ProgressionCost& entry : entries->progressionCosts) {
    // Takes the entries of exactly the next rank: at displayed rank 3 those with a minValue of 4,
    // so the prices of lower ranks aren't added.
    if (entry.unlock.minValue != displayedRank + 1) continue;
    Cost& cost = price.costs.emplace_back(GetCost(entry, &state, gameContent, offset));
    // Characters share their rank tables, and each pays with its own DNA.
    if (cost.id == Constants::Currencies::kDynamic) cost.id = definition.dnaCurrencyId;
  }
  return price;
}

std::int32_t GetMaxLevelForCurrentRank(const Character& definition, const CharacterSplinteredState& state,
                                       const GameContent& gameContent) {
  return GetLevelBands(definition, gameContent).GetMaxLevel(state.data.rank);
}

bool IsAtCurrentMaxLevel(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent) {
  return state.data.level == GetMaxLevelForCurrentRank(definition, state, gameContent);
}

std::int32_t GetMinLevelForNextRank(const Character& definition, const CharacterSplinteredState& state,
                                    const GameContent& gameContent) {
  return GetLevelBands(definition, gameContent).GetMinLevel(state.data.rank + 1);
}

bool IsAtCurrentMaxRank(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent) {
  // Compares with the level that the next rank needs. The result is about the highest rank for the
  // present level, not about GetMaxRank.
  return state.data.level < GetMinLevelForNextRank(definition, state, gameContent);
}

std::int32_t GetMaxLevel(const Character& definition, const GameContent& gameContent) {
  return GetLevelBands(definition, gameContent).GetMaxLevel(GetMaxRank(definition, gameContent));
}

std::int32_t GetMaxRank(const Character& definition, const GameContent& gameContent) {
  const Rank* ranks = FindNamed(gameContent.Ranks, definition.ranksArrayId);
  // Without a rank table the result is 0, and GetMaxLevel then asks for the level limit of rank 0.
  return ranks ? ranks->maxRank : 0;
}

List<Text> GetEnemyTypesAdvantages(const Character* definition, const CharacterSplinteredState* state,
                                   const GameContent& gameContent, const List<Text>& enemyTypesTags) {
  List<Text> advantages = noItems;
  const EffectList* list = definition ? FindNamed(gameContent.Effects, definition->effectsArrayId) : nullptr;
  if (!list) return advantages;
  for (const auto& [id, effect] : list->effects) {
    if (effect.affectedAttribute != "ConditionalAttackerDamageRatio" ||
        !IsUnlocked(&effect.unlock, state, gameContent))
      continue;
    // A tag that several matching conditions name is added once for each, so the result can hold
    // duplicates.
    for (const Condition& condition : effect.conditions)
      if (std::ranges::count(enemyTypesTags, condition.value) > 0) advantages.push_back(condition.value);
  }
  return advantages;
}

}  // namespace Tessarin::UserDataUtils
