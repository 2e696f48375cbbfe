#pragma once
#include "backend/game/Player.h"

// Leaderboards add up the player's points. The rivals are invented: each player has rivals of his own, whose
// scores grow while the event runs. In a leaderboard with leagues, the ranks of each reward criterion form a
// league.
namespace backend::game {

void answerLeaderboards(Game& game);
void addScore(Player& player, const Text& leaderboardId, std::int32_t points);

// Sends the rewards for the player's final rank to his inbox.
void settleLeaderboard(Player& player, const Text& leaderboardId);

}  // namespace backend::game
