#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/Characters.h"
#include "GameData/Rewards.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

// The hero is null when the player doesn't own him. A piece of equipment that was never upgraded has level 1.
std::int32_t GetPieceLevel(const Equipment& equipment, const CharacterSplinteredState* hero);

// Returns the price of the piece's next level, as if it had the given level now.
CostList GetEquipmentUpgradeCosts(const Equipment& equipment, const CharacterSplinteredState* hero,
                                  const GameContent& content, std::int32_t level);

}  // namespace Tessarin
