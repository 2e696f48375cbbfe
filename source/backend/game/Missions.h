#pragma once
#include "backend/game/Player.h"

// Starts, reports and skips missions. Starting a mission takes the price and draws all possible rewards. The
// report only states which of them were collected, so a client can't invent rewards.
namespace backend::game {

void answerMissions(Game& game);

// For tests: marks the mission as won in the history. There is no price and no reward.
void markAsWon(Player& player, const Text& missionId);

}  // namespace backend::game
