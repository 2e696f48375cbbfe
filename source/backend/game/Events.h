#pragma once
#include "backend/game/Deed.h"

// Live events: who may take part, their messages, and what happens when an occurrence begins and ends.
namespace backend::game {

void answerEvents(Game& game);
void updateEvents(Player& player);
void triggerEvents(Player& player, const Deed& deed);

// Whether the player may take part in the present occurrence, and whether it is running now.
bool isEventAvailable(const Player& player, const TessarinEvent& event);
bool isEventOpen(const Player& player, const Text& eventId);

// Whether the player's deeds count for its goals and its ranking. They still do after the end, until the fight is over
// that he began before. His final place and his rewards wait for that.
bool isEventCounting(const Player& player, const Text& eventId);

// Describes the events that have requirements or triggers.
EventRequirementsSplinteredState describeEventRequirements(const Player& player);

}  // namespace backend::game
