#pragma once
#include "backend/game/Player.h"

// Calendars give one day's rewards on each UTC day. Free ones begin with the account, the others when they are
// bought. One that is over begins anew if it loops; a bought one is taken away, so that it can be bought again.
namespace backend::game {

void answerCalendars(Game& game);
void updateCalendars(Player& player);
void ownCalendar(Player& player, const Text& calendarId);

}  // namespace backend::game
