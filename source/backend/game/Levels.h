#pragma once
#include "backend/game/Player.h"

// The levels of the sanctuary, which is the player's own, and of the masteries. The id names one of them.
namespace backend::game {

// Each level costs its experience and gives its rewards. What is left counts towards the next one.
void gainExperience(Player& player, const Text& id, std::int32_t amount);
void gainLevels(Player& player, const Text& id, std::int32_t count);

}  // namespace backend::game
