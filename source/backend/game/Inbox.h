#pragma once
#include "backend/game/Player.h"

// The player's messages and the rewards in them.
namespace backend::game {

// The texts are localisation keys.
struct Letter {
  Text title;
  Text body;
  List<Reward> rewards{};  // They are drawn when they are claimed.
  MessageGameSpecificData presentation{};
  std::int64_t secondsUntilExpiry = 0;  // 0: a month
};

void answerInbox(Game& game);
void updateInbox(Player& player);
void send(Player& player, Letter letter);

}  // namespace backend::game
