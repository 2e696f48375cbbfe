/*
 * Turns zone crossings or an object's state changes into one event, OnWaypointReached, with the
 * index given at setup. SetupWaypoint subscribes to the source that the type selects, and the two
 * handlers decide whether a change counts.
 */
#include "Game/Presentation/Widgets/Waypoint.h"

#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Utilities/Scene/GameObjectExtensions.h"

template struct reflect::Class<Tessarin::Waypoint, engine::Component, Tessarin::WaypointFields>;

namespace Tessarin {

void Waypoint::validate() {
  if (IsTriggerZoneTypeSelected() && !_triggerZone) throw NotFoundError("\"_triggerZone\" is not set");
  if (IsInteractibleObjectTypeSelected() && !_interactiveObject)
    throw NotFoundError("\"_interactiveObject\" is not set");
}

void Waypoint::SetupWaypoint(int index) {
  _index = index;
  if (IsInteractibleObjectTypeSelected()) {
    // Removing first keeps a repeated setup from reporting twice.
    _interactiveObject->OnStateChanged.remove(this);
    _interactiveObject->OnStateChanged.add(
        this, [this](InteractiveObjectState*, InteractiveObjectState* newState) {
          HandleInteractiveObjectStateChanged(newState ? newState->GetName() : Text());
        });
    return;
  }
  for (Event<Collider&>* crossing : {&_triggerZone->OnEnter, &_triggerZone->OnExit}) {
    crossing->remove(this);
    crossing->add(this, &Waypoint::HandleZoneCrossed);
  }
}

void Waypoint::HandleZoneCrossed(Collider& collider) {
  if (_wasTriggeredOnce && !_isRepeatable) return;
  if (!GameObjectExtensions::IsPartOf(collider.object(), _triggerers)) return;
  // Set only after the check above, so that another object's crossing doesn't use up the single
  // report.
  _wasTriggeredOnce = true;
  OnWaypointReached(_index);
}

void Waypoint::HandleInteractiveObjectStateChanged(const Text& newStateName) {
  // _isRepeatable has no effect here: each change to this state reports.
  if (newStateName == "Interacted") OnWaypointReached(_index);
}

}  // namespace Tessarin
