#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"

namespace engine {
class NavVolume;
}

namespace Tessarin {

class InteractiveObject;

struct BossFightGateTriggerFields {
  List<Ref<NavVolume>> _navMeshModifierVolumes;  // They block the way while the gate is locked.
  // Whether it stays open until the boss has passed, too. Otherwise a hero who runs ahead would shut him out.
  bool _requiresBossExitingToLock = true;
  bool _unlockOnStart = false;
  // The doors, which are triggered for opening as well as for closing.
  List<Ref<InteractiveObject>> _gateInteractiveObjects;
};

// A gate between two areas of a boss fight. It is locked at first. When it has been opened, it closes behind
// those who have passed it. The zone lies behind the gate; one around the gate counts each way out of it.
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
  bool IsBehindGate(const Collider& other) const;

  bool _isLocked = true;
  bool _hasHeroExited = false, _hasBossExited = false;  // Since it was opened.
};

}  // namespace Tessarin
