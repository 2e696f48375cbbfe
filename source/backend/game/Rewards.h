#pragma once
#include "backend/game/Player.h"

// How rewards are drawn and granted.
namespace backend::game {

// Rolls the loot tables and unpacks the collections, and leaves out what the player can't get. A crate stays in
// the list, in front of its contents, which share its groupUniqueId. Refused when the content lacks a table or a
// collection, or when one contains itself.
List<Reward> draw(const Player& player, const List<Reward>& rewards, Random& random);

// Adds drawn rewards to the player's account and to the answer, with those of the levels that they bring.
void grant(Player& player, const List<Reward>& drawn);

// Draws and grants in one call, and returns what was drawn.
List<Reward> give(Player& player, const List<Reward>& rewards);

List<Reward> multiplied(List<Reward> rewards, std::int64_t factor);
List<Reward> asContentRewards(const List<Models::Reward>& rewards);
List<Models::ReceivedReward> asReceivedRewards(const List<Reward>& rewards);

}  // namespace backend::game
