#pragma once
#include "backend/game/Deed.h"

// Achievements count those of the player's deeds that pass their filters. The achievements of an event count
// while it runs, and are reset at each occurrence. An achievement that resets on completion can be earned
// again and again; boss fights use that for their score.
namespace backend::game {

void answerAchievements(Game& game);
void updateAchievements(Player& player);
void countForAchievements(Player& player, const Deed& deed);

// Called when the event has ended. Rewards that were earned and not claimed are sent to the inbox, if the
// achievement's definition says so.
void settleAchievementsOfEvent(Player& player, const Text& eventId);
void resetAchievementsOfEvent(Player& player, const Text& eventId);
bool hasProgressInEvent(Player& player, const Text& eventId);

}  // namespace backend::game
