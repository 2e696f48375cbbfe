#pragma once
#include "backend/game/Player.h"

// Squad missions: which ones are available, and the queue in which they run.
namespace backend::game {

void answerSquads(Game& game);
void updateSquads(Player& player);

}  // namespace backend::game
