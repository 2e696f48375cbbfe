#pragma once
#include "engine/core/Event.h"
#include "engine/tasks/Task.h"

namespace engine {

// The service that finds out which advertisement or friend has brought a player to the game. While it is
// stopped it tells nobody anything: events are dropped.
class Attribution {
 public:
  // Before start(): its first report waits for the answer to the phone's prompt, but no longer than this. Here
  // there is no such report, and the limit is only remembered.
  void waitForConsent(int seconds) { consentTimeout = seconds; }
  void start(bool isStopped);
  void pause() { stopped = true; }
  void resume() { stopped = false; }

  static std::string installId();  // The id by which the service knows this installation.
  void setUserId(std::string id) { userId = std::move(id); }  // Later events are attributed to this user.
  void refreshIds() { ++timesIdsRefreshed; }                  // Reads the device's identifiers again.

  // Whoever installs the game through this link counts as invited by the player.
  Task<std::string> makeInviteLink();

  // Links that lead into the game. The last one that came while nobody listened waits to be taken, such as the one that
  // has launched the game.
  engine::Event<const std::string&> onUniversalLink;
  std::string takeUnheardLink() { return std::exchange(unheardLink_, {}); }
  // Simulates the player's touch on it. The game hears of it in the next frame.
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
