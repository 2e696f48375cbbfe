#pragma once
#include "backend/BadNetwork.h"

// The server that the game talks to. While its address is empty in assets/application/backends, a local backend stands in
// for it, which remembers the players of this device beside the game's own data.
class GameServer {
 public:
  static inline std::optional<backend::BadNetworkSettings> badNetwork;  // only to the local backend

 private:
  static void start();
};
