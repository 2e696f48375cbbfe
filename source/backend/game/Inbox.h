#pragma once
#include "backend/game/Player.h"

// The player's messages, and the rewards that they contain.
namespace backend::game {

// The texts are localisation keys.
struct Letter {
  Text title;
  Text body;
  List<Reward> rewards{};  // Loot is drawn when the rewards are claimed.
  MessageGameSpecificData presentation{};
  std::int64_t secondsUntilExpiry = 0;  // 0 means a month.
};

void answerInbox(Game& game);
void updateInbox(Player& player);
void send(Player& player, Letter letter);

}  // namespace backend::game
