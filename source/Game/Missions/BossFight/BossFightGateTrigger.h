#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"

namespace engine {
class NavVolume;
}

namespace Tessarin {

class InteractiveObject;

struct BossFightGateTriggerFields {
  List<Ref<NavVolume>> _navMeshModifierVolumes;  // They block the way while the gate is locked.
  bool _requiresBossExitingToLock = true;        // Has no effect: the gate closes when the hero leaves.
  bool _unlockOnStart = false;
  // The doors, which are triggered for opening as well as for closing.
  List<Ref<InteractiveObject>> _gateInteractiveObjects;
};

// A gate between two areas of a boss fight. It is locked at first. When it has been opened, it closes as soon
// as the hero leaves its zone on either side.
class BossFightGateTrigger : public TriggerZone, BossFightGateTriggerFields {
 public:
  bool IsLocked() const { return _isLocked; }
  void Lock();    // Does nothing if it is locked already.
  void Unlock();  // Triggers the doors even if the gate is open already.

 protected:
  void onStart() override;

 private:
  void SetLocked(bool isLocked);
  void HandleExit(Collider& other);

  bool _isLocked = true;
};

}  // namespace Tessarin
