#pragma once
#include "engine/frame/Static.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct FTUEEventTriggerFields {
  Text _eventId;
};

// Tells the running sequences, once, that the hero has reached this place.
class FTUEEventTrigger final : public Component, FTUEEventTriggerFields {
 public:
  static inline Static<Event<const std::string&>> OnFTUEEventTriggered;  // Shared by all triggers.

 protected:
  void onContactEnter(Collider& other) override;

 private:
  bool _wasTriggered = false;
};

}  // namespace Tessarin
