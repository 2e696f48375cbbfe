#pragma once
#include "backend/game/Player.h"

// Unlocks heroes and creatures, and raises their levels, ranks and equipment.
namespace backend::game {

void answerCharacters(Game& game);

// The new character has level and rank 1. Does nothing when the player has it already.
void addCharacter(Player& player, const Text& definitionId);

}  // namespace backend::game
