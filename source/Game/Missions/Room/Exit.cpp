/*
 * Reports the first contact with an exit and then stays silent until Deactivate() rearms it.
 */
#include "Game/Missions/Room/Exit.h"

template struct reflect::Class<Tessarin::Exit, Tessarin::BridgedComponent, Tessarin::ExitFields>;

namespace Tessarin {

void Exit::Activate() { object().setActive(true); }

void Exit::Deactivate() {
  object().setActive(false);
  _isTriggered = false;
}

void Exit::onStart() {
  BridgedComponent::onStart();
  Deactivate();
}

void Exit::onContactEnter(Collider&) {
  // Set before the event is raised, so a contact during its handlers raises nothing.
  if (!std::exchange(_isTriggered, true)) OnExitTriggered(false);
}

}  // namespace Tessarin
