/*
 * Tests conditions on a character's level, rank or equipment. A condition's type is turned into a
 * number, and for equipment that number depends in turn on the condition of the ability, effect or
 * projectile behind the piece, so the steps call each other. The public functions that need a
 * character start with a fresh Inspection, so nothing is remembered between calls.
 */
#include "Data/Rules/UnlockConditions.h"

#include "Data/Models/SplinteredStates.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

// The condition of a piece of equipment may depend on the level of another piece. Slots that are already
// being checked count as 0, so that two pieces that depend on each other don't cause an endless recursion.
class Inspection {
 public:
  // Keeps only references, so both arguments must outlive the object. The functions below use it
  // as a temporary within one expression.
  Inspection(const CharacterProgress& character, const GameContent& gameContent)
      : _character(character), _gameContent(gameContent) {}

  bool IsUnlocked(const Unlock* condition) {
    return !condition || condition->Contains(GetScalingValue(condition->type));
  }

  std::int32_t GetScalingValue(std::string_view type) {
    if (type == Constants::UnlockType::kLevel) return _character.Level;
    if (type == Constants::UnlockType::kRank) return _character.Rank;
    for (std::size_t slot = 0; slot < slotCount; ++slot)
      if (type == Constants::UnlockType::kEquipmentByIndex[slot]) return GetEquipmentLevel(slot);
    // An unknown type is no error: its condition is then tested against 0.
    return 0;
  }

  std::int32_t GetEquipmentLevel(std::size_t slot) {
    if (!_character.Equipments || isBlank(_character.CharacterId)) return 0;
    const Character* character = _gameContent.Characters.find(_character.CharacterId);
    const EquipmentList* list =
        character ? _gameContent.Equipments.find(character->equipmentArrayId) : nullptr;
    if (!list || slot >= list->equipments.size()) return 0;

    // The slot is a position in the character's equipment list, but the player's pieces are
    // matched by id, so their order doesn't matter.
    const Equipment& equipment = list->equipments[slot];
    const auto owned = std::ranges::find(*_character.Equipments, equipment.id, &CharacterEquipmentData::id);
    // If slots 0 and 1 depend on each other, a call for slot 0 opens 0, then 1, and the second
    // request for 0 ends here with 0. Slot 1 then counts as unlocked only if its condition accepts
    // 0.
    if (owned == _character.Equipments->end() || std::ranges::count(_openSlots, slot) > 0) return 0;
    _openSlots.push_back(slot);
    const bool isUnlocked =
        IsUnlocked(GetLockStatusFromSourceId(equipment.unlockType, equipment.unlockSourceId, _gameContent));
    _openSlots.pop_back();
    return isUnlocked ? owned->level : 0;
  }

 private:
  static constexpr std::size_t slotCount = 4;

  const CharacterProgress& _character;
  const GameContent& _gameContent;
  std::vector<std::size_t> _openSlots;
};

// Searches the lists one after another, since the id comes without its list; the first match wins.
// The result points into the content.
template <class Lists, class Items>
const Unlock* FindUnlock(const Lists& lists, Items items, std::string_view id) {
  for (auto& [listId, list] : lists)
    if (auto* found = (list.*items).find(id)) return &found->unlock;
  return nullptr;
}

}  // namespace

bool IsUnlocked(const Unlock* condition, const CharacterProgress& character, const GameContent& gameContent) {
  return Inspection(character, gameContent).IsUnlocked(condition);
}

std::int32_t GetScalingValue(std::string_view scalingType, const CharacterProgress& character,
                             const GameContent& gameContent) {
  return Inspection(character, gameContent).GetScalingValue(scalingType);
}

std::int32_t GetEquipmentLevel(std::size_t slot, const CharacterProgress& character,
                               const GameContent& gameContent) {
  return Inspection(character, gameContent).GetEquipmentLevel(slot);
}

const Unlock* GetLockStatusFromSourceId(std::string_view unlockType, std::string_view unlockSourceId,
                                        const GameContent& gameContent) {
  if (unlockType == "Ability")
    return FindUnlock(gameContent.Abilities, &AbilityList::abilities, unlockSourceId);
  if (unlockType == "Effect") return FindUnlock(gameContent.Effects, &EffectList::effects, unlockSourceId);
  if (unlockType == "Projectile")
    return FindUnlock(gameContent.Projectiles, &ProjectileList::projectiles, unlockSourceId);
  return nullptr;
}

}  // namespace Tessarin
