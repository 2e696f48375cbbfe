#pragma once
#include "backend/game/Deed.h"

// The objectives of a UTC day, drawn from the sets in the configuration. Rewards that were earned and not
// claimed by midnight are sent to the inbox.
namespace backend::game {

void answerDailyObjectives(Game& game);
void updateDailyObjectives(Player& player);
void countForDailyObjectives(Player& player, const Deed& deed);

}  // namespace backend::game
