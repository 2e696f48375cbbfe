#pragma once
#include "backend/game/Player.h"

namespace backend::game {

// Replaces dates in the future by the present time. The machine's clock may have been wrong by an hour or a
// year while the player was here, and tasks, squads and offers would wait for these dates.
void forgetFutureDates(Player& player);

}  // namespace backend::game
