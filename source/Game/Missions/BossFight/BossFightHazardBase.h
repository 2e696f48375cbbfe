#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"

namespace Tessarin {

class AICharacter;

// Base of the dangerous zones in a BossFightArea. The hero triggers them by entering, and they attack during
// the fight.
class BossFightHazardBase : public TriggerZone {
 public:
  virtual void Initialize(AICharacter& boss);
  virtual void Stop() {}

  // The counter can become negative: after two unlocks, three locks are needed to lock the hazard.
  void Lock() { ++_lockCounter; }
  void Unlock() { --_lockCounter; }
  bool IsLocked() const { return _lockCounter > 0; }

 protected:
  Ref<AICharacter> _boss;  // Null until the fight is set up.

 private:
  int _lockCounter = 0;
};

}  // namespace Tessarin
