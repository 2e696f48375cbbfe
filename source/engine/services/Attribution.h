#pragma once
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

  void setUserId(std::string id) { userId = std::move(id); }  // whom the events are about, from now on
  void refreshIds() { ++timesIdsRefreshed; }                  // reads those of the device anew

  Task<std::string> makeInviteLink();  // who installs the game by this link counts as invited by the player

  struct Event {
    std::string name;
    std::map<std::string, std::string> values;
  };
  void sendEvent(Event event);

  std::string inviteLink = "https://invite.example/stand-in";  // without one the service fails
  bool started = false;
  bool stopped = false;
  std::optional<int> consentTimeout;  // seconds
  std::string userId;
  int timesIdsRefreshed = 0;
  std::vector<Event> events;
};

}  // namespace engine
