#pragma once
#include "backend/game/Player.h"

// Starting, reporting and skipping missions. A start takes the price and draws all that the run can bring; the
// report only says which of it was picked up, so a client can't name its own rewards.
namespace backend::game {

void answerMissions(Game& game);

// For tests: the history says that the mission was won. Nothing is paid or given.
void markAsWon(Player& player, const Text& missionId);

}  // namespace backend::game
