#pragma once
#include "backend/game/Player.h"

namespace backend::game {

// This machine's clock may have been ahead while the player was here, by an hour or a year. What he did then has dates in
// the future, for which tasks, squads and offers would wait. A date that can't be there yet counts as now.
void forgetFutureDates(Player& player);

}  // namespace backend::game
