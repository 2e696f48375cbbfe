/*
 * Turns entering a trigger zone into a change of the active camera. The component builds one
 * runtime zone per authored entry, hands the manager to each, and keeps them subscribed while it
 * is enabled. A matching object that enters then leads to SetActiveCamera().
 */
#include "Game/Presentation/Cameras/CameraTriggerZones.h"

#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "Utilities/Scene/GameObjectExtensions.h"

template struct reflect::Class<Tessarin::CameraTriggerZones, engine::Component,
                               Tessarin::CameraTriggerZonesFields>;

namespace Tessarin {

void CameraTriggerZone::Enable() {
  if (_fields._triggerZone)
    _fields._triggerZone->OnEnter.add(this, &CameraTriggerZone::HandleTriggerZoneEntered);
}

void CameraTriggerZone::Disable() {
  if (_fields._triggerZone)
    _fields._triggerZone->OnEnter.remove(this, &CameraTriggerZone::HandleTriggerZoneEntered);
}

void CameraTriggerZone::HandleTriggerZoneEntered(Collider& collider) {
  if (!_camerasManager || !GameObjectExtensions::IsPartOf(collider.object(), _fields._triggerers)) return;
  // The default camera is looked up on entry, and _virtualCamera is ignored in that case.
  _camerasManager->SetActiveCamera(_fields._isTriggeringDefaultCamera
                                       ? _camerasManager->GetDefaultVirtualCamera()
                                       : _fields._virtualCamera);
}

// Built on demand, so Initialize() and onEnabled() may come in either order. Each zone has its own
// allocation, because its address is given to the event and must not change as the vector grows.
// The fields are copied, so editing the list afterwards doesn't affect existing zones.
const std::vector<std::unique_ptr<CameraTriggerZone>>& CameraTriggerZones::GetZones() {
  if (_zones.empty())
    for (const CameraTriggerZoneFields& fields : _cameraTriggerZones)
      _zones.push_back(std::make_unique<CameraTriggerZone>(fields));
  return _zones;
}

void CameraTriggerZones::Initialize(const Ref<CamerasManager>& camerasManager) {
  for (const auto& zone : GetZones()) zone->Initialize(camerasManager);
}

void CameraTriggerZones::onEnabled() {
  BridgedComponent::onEnabled();
  for (const auto& zone : GetZones()) zone->Enable();
}

void CameraTriggerZones::onDisabled() {
  BridgedComponent::onDisabled();
  for (const auto& zone : GetZones()) zone->Disable();
}

}  // namespace Tessarin
