#pragma once
#include "framework/UserExperience/EventDirector.h"

namespace Aldoran::UserExperience {

// Remembers which of the events that a sequence waits for have come. A run shares it with the sequences that
// it plays.
class EventListener final : public Service, public IEventListener {
 public:
  explicit EventListener(std::string ownerId) : OwnerId(std::move(ownerId)) {}

  void StartListeningToEvent(const std::string& eventId) { _listeningEvents.insert(eventId); }
  void StopListeningToEvent(const std::string& eventId) { _listeningEvents.erase(eventId); }
  // An event counts as received until it is cleared, even if nobody listens to it any more.
  bool HasReceivedEvent(const std::string& eventId) const { return _receivedEvents.contains(eventId); }
  void ClearReceivedEvent(const std::string& eventId) { _receivedEvents.erase(eventId); }
  void ClearAll();

  const std::string OwnerId;  // The id of the run that has created it.

 private:
  void ReceiveEvent(const std::string& eventId) override;

  std::set<std::string> _receivedEvents;
  std::set<std::string> _listeningEvents;
};

}  // namespace Aldoran::UserExperience
