#pragma once
#include "engine/core/Event.h"

namespace engine {

// The service that sends messages to phones. A link in such a message leads into the game.
class PushMessages {
 public:
  Event<const std::string&> onDynamicLink;
  // Simulates the player's touch on it. The game hears of it in the next frame.
  void openLink(std::string link);
};

}  // namespace engine
