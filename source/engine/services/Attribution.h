#pragma once
#include "engine/core/Event.h"
#include "engine/tasks/Task.h"

namespace engine {

// The service that finds out which advertisement or friend has brought a player to the game. While it is
// stopped it sends nothing, and events are dropped.
class Attribution {
 public:
  // Call it before start(). The service's first report then waits for the player's answer to the phone's
  // prompt, but not longer than this. This stand-in sends no such report and only remembers the limit.
  void waitForConsent(int seconds) { consentTimeout = seconds; }
  void start(bool isStopped);
  void pause() { stopped = true; }
  void resume() { stopped = false; }

  static std::string installId();  // The id by which the service knows this installation.
  void setUserId(std::string id) { userId = std::move(id); }  // Later events are attributed to this user.
  void refreshIds() { ++timesIdsRefreshed; }                  // Reads the device's identifiers again.

  // Returns a link. Whoever installs the game through it counts as invited by the player.
  Task<std::string> makeInviteLink();

  // Links that lead into the game. When nobody listens, the last one is kept until it is taken, for example
  // the one that has launched the game.
  engine::Event<const std::string&> onUniversalLink;
  std::string takeUnheardLink() { return std::exchange(unheardLink_, {}); }
  // Simulates that the player touches the link. The event is raised in the next frame.
  void openLink(std::string link);

  struct Event {
    std::string name;
    std::map<std::string, std::string> values;
  };
  void sendEvent(Event event);

  std::string inviteLink = "https://invite.example/stand-in";  // When this is empty, making a link fails.
  bool started = false;
  bool stopped = false;
  std::optional<int> consentTimeout;  // Seconds.
  std::string userId;
  int timesIdsRefreshed = 0;
  std::vector<Event> events;

 private:
  std::string unheardLink_;
};

}  // namespace engine
