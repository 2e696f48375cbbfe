#include "Game/Missions/BossFight/BossFightGateTrigger.h"

#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Utilities/Scene/Layers.h"
#include "engine/navigation/NavVolume.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::BossFightGateTrigger, Tessarin::TriggerZone,
                               Tessarin::BossFightGateTriggerFields>;

namespace Tessarin {

void BossFightGateTrigger::onStart() {
  OnExit.add(this, &BossFightGateTrigger::HandleExit);
  if (_unlockOnStart) Unlock();
}

void BossFightGateTrigger::Lock() {
  if (!_isLocked) SetLocked(true);
}

void BossFightGateTrigger::Unlock() { SetLocked(false); }

void BossFightGateTrigger::SetLocked(bool isLocked) {
  _isLocked = isLocked;
  for (const Ref<NavVolume>& volume : _navMeshModifierVolumes)
    if (volume) volume->setEnabled(isLocked);
  for (const Ref<InteractiveObject>& door : _gateInteractiveObjects)
    if (door) door->Trigger();
}

void BossFightGateTrigger::HandleExit(Collider& other) {
  if (other.object().layer() == LayerIds::Hero) Lock();
}

}  // namespace Tessarin
