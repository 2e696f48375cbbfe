#pragma once
#include "backend/game/Player.h"

// The player's name, and promo codes.
namespace backend::game {

void answerProfile(Game& game);

}  // namespace backend::game
