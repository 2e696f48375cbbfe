#pragma once
#include "GameData/Requirements.h"

namespace DataModels {
struct GameContent;
}

// What a character has unlocked, in a fight or in a preview. Everything is passed in: the rules know no
// player.
namespace Tessarin {

struct CharacterEquipmentData;

struct CharacterProgress {
  Text CharacterId;
  std::int32_t Level = 0;
  std::int32_t Rank = 0;
  const List<CharacterEquipmentData>* Equipments = nullptr;  // Null when it is not known.
};

// True also without a condition.
bool IsUnlocked(const Unlock* condition, const CharacterProgress& character, const GameContent& gameContent);

// The character's "Level", "Rank", or "Equipment01Level" to "Equipment04Level"; 0 for any other scaling
// value.
std::int32_t GetScalingValue(std::string_view scalingType, const CharacterProgress& character,
                             const GameContent& gameContent);

// The level of the character's piece of equipment in a slot, from 0 on. It counts 0 when the character
// doesn't have it, and as long as the piece itself is locked.
std::int32_t GetEquipmentLevel(std::size_t slot, const CharacterProgress& character,
                               const GameContent& gameContent);

// The condition of the ability, effect or projectile that a piece of equipment stands for. Null when it isn't
// known, which counts as unlocked.
const Unlock* GetLockStatusFromSourceId(std::string_view unlockType, std::string_view unlockSourceId,
                                        const GameContent& gameContent);

}  // namespace Tessarin
