#pragma once
#include "engine/core/Event.h"

namespace engine {

// The service that sends messages to phones. A link in such a message leads into the game.
class PushMessages {
 public:
  Event<const std::string&> onDynamicLink;
  // Simulates that the player touches the link. The game is told in the next frame.
  void openLink(std::string link);
};

}  // namespace engine
