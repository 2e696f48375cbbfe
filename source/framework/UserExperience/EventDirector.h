#pragma once
#include "framework/Names.h"

namespace Aldoran::UserExperience {

class IEventListener {
 public:
  virtual ~IEventListener() = default;
  virtual void ReceiveEvent(const std::string& eventId) = 0;
};

// Tells the runs of sequences what happens in the game. Nothing is kept: an event reaches those who listen at that
// moment.
class EventDirector : public Service {
 public:
  explicit EventDirector(std::shared_ptr<IAldoranLogger> logger = nullptr) : _logger(std::move(logger)) {}

  void RegisterListener(const Ref<IEventListener>& listener);  // A second time it does nothing.
  void UnregisterListener(const Ref<IEventListener>& listener);

  // Listeners may come and go meanwhile, and fire events themselves. An error of one is logged.
  void FireEvent(const std::string& eventId);

 private:
  std::vector<Ref<IEventListener>> _listeners;
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Aldoran::UserExperience
