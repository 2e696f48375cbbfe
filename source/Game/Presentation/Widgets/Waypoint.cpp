#include "Game/Presentation/Widgets/Waypoint.h"

#include "Utilities/Scene/GameObjectExtensions.h"

template struct reflect::Class<Tessarin::Waypoint, engine::Component, Tessarin::WaypointFields>;

namespace Tessarin {

void Waypoint::validate() {
  if (IsTriggerZoneTypeSelected() && !_triggerZone) throw NotFoundError("\"_triggerZone\" is not set");
  // Open place: InteractiveObject. The other type needs "_interactiveObject".
}

void Waypoint::SetupWaypoint(int index) {
  _index = index;
  // Open place: InteractiveObject::OnStateChanged, to HandleInteractiveObjectStateChanged for the other type.
  if (!IsTriggerZoneTypeSelected()) return;
  for (Event<Collider&>* crossing : {&_triggerZone->OnEnter, &_triggerZone->OnExit}) {
    crossing->remove(this);
    crossing->add(this, &Waypoint::HandleZoneCrossed);
  }
}

void Waypoint::HandleZoneCrossed(Collider& collider) {
  if (_wasTriggeredOnce && !_isRepeatable) return;
  if (!GameObjectExtensions::IsPartOf(collider.object(), _triggerers)) return;
  _wasTriggeredOnce = true;
  OnWaypointReached(_index);
}

void Waypoint::HandleInteractiveObjectStateChanged(const Text& newStateName) {
  if (newStateName == "Interacted") OnWaypointReached(_index);
}

}  // namespace Tessarin
