#pragma once
#include "backend/game/Player.h"

// Draws and grants rewards.
namespace backend::game {

// Draws from the loot tables, replaces collections by their content, and leaves out what the player can't
// get. A crate stays in the list, in front of its content, which has the same groupUniqueId. Refuses the
// request when the content lacks a table or a collection, or when one contains itself.
List<Reward> draw(const Player& player, const List<Reward>& rewards, Random& random);

// Adds drawn rewards to the player's account and to the answer, together with the rewards of the levels that
// he reaches by them.
void grant(Player& player, const List<Reward>& drawn);

// Draws and grants in one call. Returns the drawn rewards.
List<Reward> give(Player& player, const List<Reward>& rewards);

List<Reward> multiplied(List<Reward> rewards, std::int64_t factor);
List<Reward> asContentRewards(const List<Models::Reward>& rewards);
List<Models::ReceivedReward> asReceivedRewards(const List<Reward>& rewards);

}  // namespace backend::game
