#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

class CamerasManager;
class TriggerZone;
class VirtualCamera;

struct CameraTriggerZoneFields {
  Text _description;  // A note for designers.
  bool _isTriggeringDefaultCamera = false;
  Ref<VirtualCamera> _virtualCamera;
  Ref<TriggerZone> _triggerZone;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
};

// Activates a camera when the hero enters a zone. Leaving the zone has no effect.
class CameraTriggerZone : public Tracked {
 public:
  explicit CameraTriggerZone(CameraTriggerZoneFields fields) : _fields(std::move(fields)) {}

  void Initialize(Ref<CamerasManager> camerasManager) { _camerasManager = std::move(camerasManager); }
  void Enable();
  void Disable();
  void HandleTriggerZoneEntered(Collider& collider);  // Does nothing before Initialize.

 private:
  CameraTriggerZoneFields _fields;
  Ref<CamerasManager> _camerasManager;
};

struct CameraTriggerZonesFields {
  List<CameraTriggerZoneFields> _cameraTriggerZones;
};

// The list of a room's camera zones. They work while this component is enabled.
class CameraTriggerZones : public BridgedComponent, CameraTriggerZonesFields {
 public:
  void Initialize(const Ref<CamerasManager>& camerasManager);

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  const std::vector<std::unique_ptr<CameraTriggerZone>>& GetZones();

  std::vector<std::unique_ptr<CameraTriggerZone>> _zones;  // Created from the authored list at the first use.
};

}  // namespace Tessarin
