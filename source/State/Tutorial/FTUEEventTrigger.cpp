/*
 * Reports the trigger's _eventId through the event shared by all triggers, at the first contact
 * whose body belongs to an object with a Hero.
 */
#include "State/Tutorial/FTUEEventTrigger.h"

#include "Game/Characters/Hero.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

template struct reflect::Class<Tessarin::FTUEEventTrigger, engine::Component,
                               Tessarin::FTUEEventTriggerFields>;

namespace Tessarin {

void FTUEEventTrigger::onContactEnter(Collider& other) {
  if (_wasTriggered || !other.body() || !other.body()->object().find<Hero>()) return;
  // Set before the event fires, so that a contact during a handler can't fire it again.
  _wasTriggered = true;
  (*OnFTUEEventTriggered)(_eventId);
}

}  // namespace Tessarin
