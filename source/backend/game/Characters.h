#pragma once
#include "backend/game/Player.h"

// Unlocking heroes and creatures, and raising their levels, ranks and equipment.
namespace backend::game {

void answerCharacters(Game& game);

// At level and rank 1. Nothing happens when the player has the character.
void addCharacter(Player& player, const Text& definitionId);

}  // namespace backend::game
