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
  bool _isRepeatable = false;  // If true, the zone reports each time that the hero enters or leaves.
};

// A point on the hero's way through a room. It is reached by entering a zone or by using an object.
class Waypoint : public Component, WaypointFields {
 public:
  Event<int> OnWaypointReached;  // Passes the waypoint's index.

  void SetupWaypoint(int index);  // The waypoint does nothing before this call.
  // The name is absent if there is no new state.
  void HandleInteractiveObjectStateChanged(const Text& newStateName);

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
