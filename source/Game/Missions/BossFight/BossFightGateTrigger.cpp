/*
 * Closes the gate behind the fighters by remembering who has left the zone on its far side.
 * HandleExit() sets one flag for the hero and one for the boss, and calls Lock() once the required
 * ones are set. Unlock() clears both for the next passage.
 */
#include "Game/Missions/BossFight/BossFightGateTrigger.h"

#include "Game/Characters/BossCharacter.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Utilities/Scene/Layers.h"
#include "Utilities/Scene/MathUtils.h"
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

void BossFightGateTrigger::Unlock() {
  // Flags from an earlier passage would let the first exit after a reopening close the gate at
  // once.
  _hasHeroExited = _hasBossExited = false;
  SetLocked(false);
}

void BossFightGateTrigger::SetLocked(bool isLocked) {
  _isLocked = isLocked;
  for (const Ref<NavVolume>& volume : _navMeshModifierVolumes)
    if (volume) volume->setEnabled(isLocked);
  for (const Ref<InteractiveObject>& door : _gateInteractiveObjects)
    if (door) door->Trigger();
}

void BossFightGateTrigger::HandleExit(Collider& other) {
  if (_isLocked) return;
  if (other.object().layer() == LayerIds::Hero)
    _hasHeroExited = IsBehindGate(other);
  else if (other.object().findAbove<BossCharacter>())
    _hasBossExited = IsBehindGate(other);
  if (_hasHeroExited && (_hasBossExited || !_requiresBossExitingToLock)) Lock();
}

// Whoever leaves the zone on the gate's own side has turned back.
bool BossFightGateTrigger::IsBehindGate(const Collider& other) const {
  // With the zone's centre at z = 3, leaving at z = 5 gives 2 * 3 = 6 and counts as passed;
  // leaving at z = 1 gives -2 * 3 = -6 and clears the flag again.
  const Vec3 zone = MathUtils::X0Z(GetCollider()->center());
  return dot(MathUtils::X0Z(transform().toLocal(other.transform().position())) - zone, zone) >= 0;
}

}  // namespace Tessarin
