#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

class InteractiveObject;

enum class WayPointType { TriggerZone, InteractibleObject };

struct WaypointFields {
  WayPointType _type = WayPointType::TriggerZone;
  Ref<TriggerZone> _triggerZone;
  Ref<InteractiveObject> _interactiveObject;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
  bool _isRepeatable = false;  // Then its zone reports both entering and leaving, each time.
};

// A station on the hero's way through a room, reached by walking into a zone or by using an object.
class Waypoint : public Component, WaypointFields {
 public:
  Event<int> OnWaypointReached;  // The argument is its index.

  void SetupWaypoint(int index);  // Before this call the waypoint does nothing.
  void HandleInteractiveObjectStateChanged(const Text& newStateName);  // Absent when there is no new state.

  bool IsTriggerZoneTypeSelected() const { return _type == WayPointType::TriggerZone; }
  bool IsInteractibleObjectTypeSelected() const { return _type == WayPointType::InteractibleObject; }

 protected:
  void validate() override;

 private:
  void HandleZoneCrossed(Collider& collider);

  bool _wasTriggeredOnce = false;
  int _index = -1;
};

}  // namespace Tessarin
