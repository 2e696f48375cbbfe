#pragma once
#include "framework/Names.h"

namespace Aldoran::UserExperience {

class IEventListener {
 public:
  virtual ~IEventListener() = default;
  virtual void ReceiveEvent(const std::string& eventId) = 0;
};

// Tells running sequences about events in the game. Events are not stored: only the present listeners receive
// them.
class EventDirector : public Service {
 public:
  explicit EventDirector(std::shared_ptr<IAldoranLogger> logger = nullptr) : _logger(std::move(logger)) {}

  void RegisterListener(const Ref<IEventListener>& listener);  // A second call does nothing.
  void UnregisterListener(const Ref<IEventListener>& listener);

  // Listeners may be added and removed meanwhile, and may fire events themselves. An error of a listener is
  // logged.
  void FireEvent(const std::string& eventId);

 private:
  std::vector<Ref<IEventListener>> _listeners;
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Aldoran::UserExperience
