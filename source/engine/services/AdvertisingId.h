#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The id by which advertisers recognise a phone. The phone's owner may forbid its use. This one differs for
// each installation.
class AdvertisingId {
 public:
  struct Answer {
    std::string id;  // Zeros while the owner forbids tracking.
    bool trackingEnabled = false;
    std::string error;  // Empty after a success.
  };
  std::optional<Task<Answer>> request();  // Returns nullopt when the phone has no such id.

  bool available = true;
  bool trackingEnabled = true;
  std::string error;  // When it is not empty, every request fails with it.
};

}  // namespace engine
