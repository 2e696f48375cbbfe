#pragma once
#include "backend/game/Player.h"

// Calendars give the rewards of one day on each UTC day. Free calendars begin with the account, the others
// with their purchase. A finished calendar starts again if it loops. A purchased one is removed, so that it
// can be bought again.
namespace backend::game {

void answerCalendars(Game& game);
void updateCalendars(Player& player);
void ownCalendar(Player& player, const Text& calendarId);

}  // namespace backend::game
