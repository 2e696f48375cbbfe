#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The prompt in which some phones ask the player, once, whether a game may track him for advertising. This
// stand-in shows none and always allows it.
class TrackingPrompt {
 public:
  enum class Status : std::int32_t { NotDetermined, Restricted, Denied, Authorized };

  Task<Status> request();  // Completes at once when the player has already been asked.

  Status status = Status::Authorized;
  Status answer = Status::Authorized;  // What the player answers when asked.
};

}  // namespace engine
