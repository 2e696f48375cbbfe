#pragma once
#include "backend/game/Player.h"

// The daily mission and the generated missions of events. In each cycle the player gets one of the template's
// places and objectives. The enemies are as strong as in the hardest story mission that he has won.
namespace backend::game {

void answerGeneratedMissions(Game& game);
void updateGeneratedMissions(Player& player);

bool isGenerated(const Mission& mission);

}  // namespace backend::game
