#pragma once
#include "backend/game/Deed.h"

// The store's offers, which are paid with currencies, adverts or money. Each purchase leads to the offer's
// next tier, up to the last. An offer whose first tier has event triggers is hidden until the player does
// what they name.
namespace backend::game {

void answerStore(Game& game);
void updateOffers(Player& player);
void triggerOffers(Player& player, const Deed& deed);

// Resets the limits and tiers for a new occurrence of the event.
void resetOffersOfEvent(Player& player, const Text& eventId);

}  // namespace backend::game
