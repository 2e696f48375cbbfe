#pragma once
#include "backend/BadNetwork.h"

// The server with which the game communicates. While its address in assets/application/backends is empty, a
// local backend stands in for it. That one stores the players of this device beside the game's own data.
class GameServer {
 public:
  static inline std::optional<backend::BadNetworkSettings> badNetwork;  // Applies only to the local backend.

 private:
  static void start();
};
