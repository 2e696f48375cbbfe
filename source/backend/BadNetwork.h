#pragma once
#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/SimulatedLatency.h"

namespace engine {
class Random;
}

namespace backend {

using namespace engine;

// What a phone meets on its way to a server. The chances go from 0 to 1 and are independent of each other.
struct BadNetworkSettings {
  std::int64_t seed = 1;
  double unheard = 0.05;   // The request gets lost, and the server never knows.
  double lost = 0.05;      // The server does what was asked, and the answer gets lost.
  double late = 0.3;       // The answer comes late, perhaps in two parts.
  double cut = 0.05;       // The connection ends in the middle of the answer.
  double damaged = 0.05;   // From some place on the answer is noise.
  double repeated = 0.05;  // The answer comes twice.
  double captured =
      0.05;  // In its place comes the page of a hotel or train that wants the player to sign in.
  std::chrono::milliseconds longestDelay{500};
  std::chrono::milliseconds silence{300'000};  // After which the connection of a lost answer ends.
  // Delays and silences pass with the frames, so a fast run neither waits for them nor depends on the machine.
  bool inLoopTime = false;
};

// Stands between a server of this program and its clients. What becomes of an answer follows from the seed, the
// request's method and path, and how often that was asked: the order of requests that run side by side plays no
// part.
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

// The server as it is reached over a bad network, if there is one.
ServerHandler over(const std::optional<BadNetworkSettings>& badNetwork, ServerHandler server);

}  // namespace backend
