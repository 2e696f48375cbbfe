#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"

namespace Tessarin {

class AICharacter;

// A zone of a BossFightArea that the hero arms by walking into it, and that then strikes during the fight.
class BossFightHazardBase : public TriggerZone {
 public:
  virtual void Initialize(AICharacter& boss);
  virtual void Stop() {}

  // The count can fall below 0: two unlocks take three locks until the hazard is locked.
  void Lock() { ++_lockCounter; }
  void Unlock() { --_lockCounter; }
  bool IsLocked() const { return _lockCounter > 0; }

 protected:
  Ref<AICharacter> _boss;  // Null until the fight is set up.

 private:
  int _lockCounter = 0;
};

}  // namespace Tessarin
