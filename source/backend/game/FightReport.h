#pragma once
#include "Data/Models/MissionStats.h"
#include "backend/game/Player.h"

namespace backend::game {

// Reports the events of a fight as the player's deeds. The server doesn't simulate the fight, so it accepts
// the client's numbers.
void reportFight(Player& player, const Mission& mission, const MissionStats& stats);

}  // namespace backend::game
