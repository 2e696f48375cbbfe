/*
 * Turns the progress of a character or of the player into the number that a formula, cost, reward,
 * effect or unlock condition scales with. There are two parallel families of overloads, one for a
 * character's level, rank and equipment, the other for the sanctuary, masteries and mission
 * history. In both, Scale reads the number by its type and adds the preview offset, and the result
 * goes to the general functions in namespace Tessarin. Types that a family doesn't know count as
 * 0.
 */
#include "Data/Rules/Formulas.h"
#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/ProgressiveValues.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "engine/maths/Scalar.h"

namespace Tessarin {

// An offset for one type leaves the others alone: with an offset of 2 for levels, level 12 becomes
// 14 and rank 3 stays 3. The sum is made in double, where two 32-bit numbers can't overflow.
std::int32_t ScalingOffset::AddTo(std::int32_t value, std::string_view scalingType) const {
  return scalingType == Type ? toInt(static_cast<double>(value) + Amount) : value;
}

}  // namespace Tessarin

namespace Tessarin::UserDataUtils {
namespace {

namespace UnlockType = Constants::UnlockType;

// The condition of a piece of equipment may depend on the level of another piece. Pieces that are already
// being checked count as 0, so that two pieces that depend on each other don't cause an endless recursion.
std::int32_t GetScalingValue(std::string_view scalingType, const CharacterSplinteredState& character,
                             const GameContent& gameContent, std::vector<const Equipment*> openPieces) {
  if (scalingType == UnlockType::kLevel) return character.data.level;
  if (scalingType == UnlockType::kRank) return character.data.rank;

  // Any other type has to name an equipment slot.
  const Equipment* equipment = GetEquipment(scalingType, &character, gameContent);
  // Comparing addresses is enough, because GetEquipment returns the same element of the game
  // content for the same slot.
  if (!equipment || std::ranges::count(openPieces, equipment) > 0) return 0;
  if (const Unlock* unlock =
          GetLockStatusFromSourceId(equipment->unlockType, equipment->unlockSourceId, gameContent)) {
    // The piece must be listed before the recursion. If A depends on B and B on A, a query for A
    // lists A, then B, and meets A again, which then counts as 0 in B's condition. The list is
    // passed by value, so it holds only the pieces on the current path, and it can be moved
    // because this call doesn't need it any more.
    openPieces.push_back(equipment);
    if (!unlock->Contains(GetScalingValue(unlock->type, character, gameContent, std::move(openPieces))))
      return 0;
  }
  // An unlocked piece without an entry in the character's data has level 1, which differs from the
  // 0 of a locked one.
  const CharacterEquipmentData* owned = GetEquipmentData(equipment, &character);
  return owned ? owned->level : 1;
}

std::int32_t Scale(std::string_view type, const CharacterSplinteredState* character,
                   const GameContent& gameContent, ScalingOffset offset) {
  // The qualified name is needed to reach the public overload, which accepts a null character. The
  // plain name would stop at the function in the unnamed namespace above.
  return offset.AddTo(UserDataUtils::GetScalingValue(type, character, gameContent), type);
}

std::int32_t Scale(std::string_view type, const IPlayerState& player, std::string_view masteryId,
                   MissionProgress mission, ScalingOffset offset) {
  // The same type selects the value and is matched against the offset, so an offset for another
  // type has no effect.
  return offset.AddTo(UserDataUtils::GetScalingValue(type, player, masteryId, mission), type);
}

}  // namespace

std::int32_t GetScalingValue(std::string_view scalingType, const CharacterSplinteredState* character,
                             const GameContent& gameContent) {
  // A null character counts as 0, and the check for circular conditions starts with no open
  // pieces.
  return character ? GetScalingValue(scalingType, *character, gameContent, {}) : 0;
}

float GetScaledValue(std::string_view scalingType, const CharacterSplinteredState* character,
                     const Formula& formula, const GameContent& gameContent, ScalingOffset offset) {
  // The formula is evaluated for a null character too, with the offset alone: an offset of 1 for
  // the same type evaluates it at 1.
  return Evaluate(formula, static_cast<float>(Scale(scalingType, character, gameContent, offset)));
}

// No condition means unlocked, and so does no character. Callers who want a missing character to
// count as locked must check that themselves.
bool IsUnlocked(const Unlock* condition, const CharacterSplinteredState* character,
                const GameContent& gameContent, ScalingOffset offset) {
  return !condition || !character ||
         condition->Contains(Scale(condition->type, character, gameContent, offset));
}

Cost GetCost(const ProgressionCost& cost, const CharacterSplinteredState* character,
             const GameContent& gameContent, ScalingOffset offset) {
  // The function of the same name in the outer namespace has to be qualified, since the overloads
  // here hide it.
  return Tessarin::GetCost(cost, Scale(cost.progressionType, character, gameContent, offset),
                           gameContent.Formulas);
}

Reward GetReward(const ProgressionReward& reward, const CharacterSplinteredState* character,
                 const GameContent& gameContent, ScalingOffset offset) {
  return Tessarin::GetReward(reward, Scale(reward.progressionType, character, gameContent, offset),
                             gameContent.Formulas);
}

float GetValue(const Effect& effect, const CharacterSplinteredState* character,
               const GameContent& gameContent, ScalingOffset offset) {
  // Passes the finished number to the overload that takes a scaling value, as the player's version
  // further down does.
  return GetValue(effect, Scale(effect.progressionType, character, gameContent, offset), gameContent);
}

float GetValue(const Condition& condition, const CharacterSplinteredState* character,
               const GameContent& gameContent, ScalingOffset offset) {
  return Tessarin::GetValue(condition, Scale(condition.progressionType, character, gameContent, offset),
                            gameContent.Formulas);
}

float GetValue(const Effect& effect, std::int32_t scalingValue, const GameContent& gameContent) {
  return Tessarin::GetValue(effect, scalingValue, gameContent.Formulas);
}

// The position of the type in kEquipmentByIndex is also the position of the piece in the
// character's equipment list, so the two orders must match. Returns null without a character, for
// a type that is no equipment, for an unknown definition or list, and for a slot beyond the end of
// the list. The result points into the game content.
const Equipment* GetEquipment(std::string_view progressionType, const CharacterSplinteredState* character,
                              const GameContent& gameContent) {
  const auto* type = std::ranges::find(UnlockType::kEquipmentByIndex, progressionType);
  if (!character || type == std::end(UnlockType::kEquipmentByIndex)) return nullptr;
  const auto slot = static_cast<std::size_t>(type - std::begin(UnlockType::kEquipmentByIndex));

  const Character* definition = gameContent.Characters.find(character->data.definitionId);
  const EquipmentList* list =
      definition ? gameContent.Equipments.find(definition->equipmentArrayId) : nullptr;
  // A list may be shorter than the table of types: with two pieces, the type at index 2 has none.
  return list && slot < list->equipments.size() ? &list->equipments[slot] : nullptr;
}

// Finds the player's data for a piece by its id. Null means that the character has no entry for
// it, which doesn't mean that the piece is locked: GetScalingValue gives it level 1 if its
// condition is met. The result points into the character's state and is valid only as long as that
// list doesn't change.
const CharacterEquipmentData* GetEquipmentData(const Equipment* equipment,
                                               const CharacterSplinteredState* character) {
  if (!equipment || !character) return nullptr;
  for (const CharacterEquipmentData& each : character->data.equipments)
    if (each.id == equipment->id) return &each;
  return nullptr;
}

const CharacterEquipmentData* GetEquipmentData(std::string_view progressionType,
                                               const CharacterSplinteredState* character,
                                               const GameContent& gameContent) {
  return GetEquipmentData(GetEquipment(progressionType, character, gameContent), character);
}

std::int32_t GetEquipmentLevel(std::string_view progressionType, const CharacterSplinteredState* character,
                               const GameContent& gameContent) {
  // The check keeps out types such as level and rank, for which GetScalingValue would return a
  // number that belongs to no piece. A locked piece gives 0 as well.
  return GetEquipment(progressionType, character, gameContent)
             ? GetScalingValue(progressionType, character, gameContent)
             : 0;
}

std::int32_t GetScalingValue(std::string_view scalingType, const IPlayerState& player,
                             std::string_view masteryId, MissionProgress mission) {
  // For the player, the level type means the level of the sanctuary, while the overload for a
  // character reads the character's own level under the same type.
  if (scalingType == UnlockType::kLevel) return player.GetProfile().sanctuary.level;
  if (scalingType == UnlockType::kMastery) {
    // A mastery that the profile doesn't have, or an empty masteryId, counts as level 0.
    const LevelableWithXp* mastery = player.GetProfile().masteries.find(masteryId);
    return mastery ? mastery->level : 0;
  }
  // A mission without history has been repeated 0 times.
  if (scalingType == UnlockType::kMissionCount) return mission.History ? mission.History->repetitionCount : 0;
  // Without a difficulty there is nothing to look up, so the type falls through to the 0 at the
  // end.
  if (scalingType == UnlockType::kDifficultyCount && !isBlank(mission.DifficultyId)) {
    const DifficultyHistory* difficulty =
        MissionHistoryUtils::FindDifficulty(mission.History, mission.DifficultyId);
    return difficulty ? difficulty->repetitionCount : 0;
  }
  return 0;
}

float GetScaledValue(std::string_view scalingType, const IPlayerState& player, const Formula& formula,
                     std::string_view masteryId, MissionProgress mission, ScalingOffset offset) {
  return Evaluate(formula, static_cast<float>(Scale(scalingType, player, masteryId, mission, offset)));
}

// The mission progress is left empty, so a condition on the mission or difficulty count is tested
// against 0 plus the offset. Only a null condition is unlocked without a test.
bool IsUnlocked(const Unlock* condition, const IPlayerState& player, std::string_view masteryId,
                ScalingOffset offset) {
  return !condition || condition->Contains(Scale(condition->type, player, masteryId, {}, offset));
}

Cost GetCost(const ProgressionCost& cost, const IPlayerState& player, const GameContent& gameContent,
             std::string_view masteryId, ScalingOffset offset) {
  // The version for missions does the work. With empty progress, a cost that scales by repetitions
  // is the one for 0 repetitions.
  return GetMissionCost(cost, player, gameContent, {}, masteryId, offset);
}

Reward GetReward(const ProgressionReward& reward, const IPlayerState& player, const GameContent& gameContent,
                 std::string_view masteryId, ScalingOffset offset) {
  return GetMissionReward(reward, player, gameContent, {}, masteryId, offset);
}

Cost GetMissionCost(const ProgressionCost& cost, const IPlayerState& player, const GameContent& gameContent,
                    MissionProgress mission, std::string_view masteryId, ScalingOffset offset) {
  // With the mission's history, the cost can change with each repetition.
  return Tessarin::GetCost(cost, Scale(cost.progressionType, player, masteryId, mission, offset),
                           gameContent.Formulas);
}

Reward GetMissionReward(const ProgressionReward& reward, const IPlayerState& player,
                        const GameContent& gameContent, MissionProgress mission, std::string_view masteryId,
                        ScalingOffset offset) {
  return Tessarin::GetReward(reward, Scale(reward.progressionType, player, masteryId, mission, offset),
                             gameContent.Formulas);
}

float GetValue(const Effect& effect, const GameContent& gameContent, const IPlayerState& player,
               std::string_view masteryId, ScalingOffset offset) {
  // Effects scale by the sanctuary or a mastery here; the counts of a mission are 0.
  return GetValue(effect, Scale(effect.progressionType, player, masteryId, {}, offset), gameContent);
}

float GetValue(const Condition& condition, const GameContent& gameContent, const IPlayerState& player,
               std::string_view masteryId, ScalingOffset offset) {
  return Tessarin::GetValue(condition, Scale(condition.progressionType, player, masteryId, {}, offset),
                            gameContent.Formulas);
}

}  // namespace Tessarin::UserDataUtils
