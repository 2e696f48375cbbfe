#pragma once
#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/SimulatedLatency.h"

namespace Tessarin {

// Lets each kind of request meet every trouble, one after the other: its answer is late or lost, it doesn't arrive, it is
// refused, the server fails or is busy, the battery dies, or the disk is full. What the game repeats then gets through.
//
//   PulledPlugs plugs([this](const ServerRequest& request) { return backend.answer(request); }, seed);
//   intercept([&](const ServerRequest& request) { return plugs.carry(request); });
//   ...                                    takeBatteryDeath() and takeFullDisk() tell what the test has to do
class PulledPlugs {
 public:
  enum class Trouble : std::uint8_t {
    Late,
    Lost,
    Unheard,
    Fails,
    Busy,
    Refused,
    DiesUnheard,
    DiesAfterwards,
    DiskIsFull
  };

  static std::vector<Trouble> all();
  static std::vector<Trouble> allButRefusals();  // After these, whatever the player wanted is possible again.
  PulledPlugs(ServerHandler server, int seed, std::vector<Trouble> troubles = all())
      : server_(std::move(server)), seed_(seed), troubles_(std::move(troubles)) {}

  std::optional<ServerAnswer> carry(const ServerRequest& request);  // On the server's thread.

  bool isAnythingToDo() const { return isBatteryDying_ || isDiskFull_; }
  bool takeBatteryDeath();
  bool takeFullDisk() { return isDiskFull_.exchange(false); }

  // The latest purchase or claim that the backend has carried out, and whose answer has not arrived yet.
  std::string changeWithoutAnswer() const;
  std::string describe() const;  // What has met what.

 private:
  std::optional<Trouble> choose(const ServerRequest& request);

  void noteAnswer(const ServerRequest& request, bool arrives);

  ServerHandler server_;
  int seed_;
  std::vector<Trouble> troubles_;
  SimulatedLatency latency_;
  std::atomic<bool> isBatteryDying_ = false, isDiskFull_ = false;
  mutable std::mutex mutex_;
  std::map<std::string, std::vector<Trouble>> met_;  // By kind.
  std::map<std::string, int> asked_;
  std::string changeWithoutAnswer_;
};

}  // namespace Tessarin
