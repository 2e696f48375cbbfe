#pragma once
#include "GameData/Requirements.h"

namespace DataModels {
struct GameContent;
}

// What a character has unlocked, in a fight or in a preview. All data is passed as parameters, so these rules
// don't need a player.
namespace Tessarin {

struct CharacterEquipmentData;

struct CharacterProgress {
  Text CharacterId;
  std::int32_t Level = 0;
  std::int32_t Rank = 0;
  const List<CharacterEquipmentData>* Equipments = nullptr;  // Null when it isn't known.
};

// Also returns true without a condition.
bool IsUnlocked(const Unlock* condition, const CharacterProgress& character, const GameContent& gameContent);

// Returns the character's "Level", "Rank", or "Equipment01Level" to "Equipment04Level"; 0 for any other
// scaling value.
std::int32_t GetScalingValue(std::string_view scalingType, const CharacterProgress& character,
                             const GameContent& gameContent);

// Returns the level of the character's piece of equipment in a slot, counted from 0. It is 0 when the
// character doesn't have the piece, and while the piece itself is locked.
std::int32_t GetEquipmentLevel(std::size_t slot, const CharacterProgress& character,
                               const GameContent& gameContent);

// Returns the condition of the ability, effect or projectile to which a piece of equipment belongs. Null when
// that isn't known, which counts as unlocked.
const Unlock* GetLockStatusFromSourceId(std::string_view unlockType, std::string_view unlockSourceId,
                                        const GameContent& gameContent);

}  // namespace Tessarin
