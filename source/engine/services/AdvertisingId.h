#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The id by which advertisers know a phone. Its owner may forbid that. This one belongs to the installation alone.
class AdvertisingId {
 public:
  struct Answer {
    std::string id;  // Zeros while the owner forbids tracking.
    bool trackingEnabled = false;
    std::string error;  // Empty after a success.
  };
  std::optional<Task<Answer>> request();  // Empty when the phone has no such id.

  bool available = true;
  bool trackingEnabled = true;
  std::string error;  // When not empty, it is the answer to every request.
};

}  // namespace engine
