/*
 * Writes a subscription directly into the player's record, which ends the given number of days
 * from now, each 86,400 seconds long.
 */
#pragma once
#include "backend/game/Player.h"

namespace backend::game {

inline void joinTheClub(Player& player, std::int64_t days = 1) {
  auto& club = player.record.subscriptions["Subscription_Explorer"];
  club = player.newPart<SubscriptionSplinteredState>("subscription", "Subscription_Explorer");
  club.data.endDatePerProvider["fakeStore"] = player.now() + days * 86'400;
}

}  // namespace backend::game
