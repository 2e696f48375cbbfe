#pragma once
#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/SimulatedLatency.h"

namespace engine {
class Random;
}

namespace backend {

using namespace engine;

// The faults of a phone's connection to a server. The chances are from 0 to 1 and independent of each other.
struct BadNetworkSettings {
  std::int64_t seed = 1;
  double unheard = 0.05;   // The request is lost before it reaches the server.
  double lost = 0.05;      // The server carries out the request, but its answer is lost.
  double late = 0.3;       // The answer arrives late, perhaps in two parts.
  double cut = 0.05;       // The connection ends in the middle of the answer.
  double damaged = 0.05;   // From some place on, the answer is noise.
  double repeated = 0.05;  // The answer arrives twice.
  double captured =
      // Instead of the answer comes a page on which the network of a hotel or train asks the player to sign
      // in.
      0.05;
  std::chrono::milliseconds longestDelay{500};
  std::chrono::milliseconds silence{300'000};  // The time after which the connection of a lost answer ends.
  // Counts delays in game frames, so that a fast run neither waits for them nor depends on the machine.
  bool inLoopTime = false;
};

// Simulates a bad network between a server of this program and its clients. The fault of an answer depends
// only on the seed, the request's method and path, and the number of earlier requests like it. The order of
// simultaneous requests doesn't matter.
class BadNetwork {
 public:
  BadNetwork(BadNetworkSettings settings, ServerHandler server)
      : settings_(settings), server_(std::move(server)) {
    if (settings.inLoopTime) latency_.emplace();
  }

  ServerAnswer carry(const ServerRequest& request);

 private:
  ServerAnswer disturb(const ServerRequest& request);
  Random fateOf(const ServerRequest& request);

  BadNetworkSettings settings_;
  ServerHandler server_;
  std::map<std::string, int> asked_;
  std::optional<SimulatedLatency> latency_;
};

// Returns the server, behind a bad network if there are settings for one.
ServerHandler over(const std::optional<BadNetworkSettings>& badNetwork, ServerHandler server);

}  // namespace backend
