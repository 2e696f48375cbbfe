#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The service that finds out which advertisement or friend has brought a player to the game.
class Attribution {
 public:
  Task<std::string> makeInviteLink();  // who installs the game by this link counts as invited by the player

  struct Event {
    std::string name;
    std::map<std::string, std::string> values;
  };
  void sendEvent(Event event);

  std::string inviteLink = "https://invite.example/stand-in";  // without one the service fails
  std::vector<Event> events;
};

}  // namespace engine
