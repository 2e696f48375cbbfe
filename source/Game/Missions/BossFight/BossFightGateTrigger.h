#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"

namespace engine {
class NavVolume;
}

namespace Tessarin {

class InteractiveObject;

struct BossFightGateTriggerFields {
  List<Ref<NavVolume>> _navMeshModifierVolumes;  // They block the way while the gate is locked.
  bool _requiresBossExitingToLock = true;        // Without effect: the hero alone closes the gate.
  bool _unlockOnStart = false;
  List<Ref<InteractiveObject>> _gateInteractiveObjects;  // The doors. Opening and closing both trigger them.
};

// A gate between two areas of a boss fight. It begins locked, and once it is open it closes as soon as the hero leaves
// its zone, on whichever side.
class BossFightGateTrigger : public TriggerZone, BossFightGateTriggerFields {
 public:
  bool IsLocked() const { return _isLocked; }
  void Lock();    // Does nothing when it is locked.
  void Unlock();  // Triggers the doors even when it is open already.

 protected:
  void onStart() override;

 private:
  void SetLocked(bool isLocked);
  void HandleExit(Collider& other);

  bool _isLocked = true;
};

}  // namespace Tessarin
