#pragma once
#include "backend/game/Deed.h"

// Achievements count the player's deeds that pass their filters. Those of an event count while it runs, and begin
// anew with each occurrence. One that resets on completion is earned again and again; boss fights score that way.
namespace backend::game {

void answerAchievements(Game& game);
void updateAchievements(Player& player);
void countForAchievements(Player& player, const Deed& deed);

// At the event's end, what was earned and not claimed goes to the inbox, if its definition says so.
void settleAchievementsOfEvent(Player& player, const Text& eventId);
void resetAchievementsOfEvent(Player& player, const Text& eventId);

}  // namespace backend::game
