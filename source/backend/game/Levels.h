#pragma once
#include "backend/game/Player.h"

// The levels of the sanctuary, which are the player's own, and of the masteries. The id names one of them.
namespace backend::game {

// Each level costs experience and gives rewards. Experience that is left counts towards the next level.
void gainExperience(Player& player, const Text& id, std::int32_t amount);
void gainLevels(Player& player, const Text& id, std::int32_t count);

}  // namespace backend::game
