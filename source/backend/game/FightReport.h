#pragma once
#include "Data/Models/MissionStats.h"
#include "backend/game/Player.h"

namespace backend::game {

// Counts what happened in a fight as the player's deeds. The fight is not simulated here, so its figures are taken
// as the client tells them.
void reportFight(Player& player, const Mission& mission, const MissionStats& stats);

}  // namespace backend::game
