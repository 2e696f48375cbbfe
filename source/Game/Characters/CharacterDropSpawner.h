#pragma once
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"

namespace Tessarin {

class CharacterBase;

// Holds what the character on the same object drops when it is knocked out.
class CharacterDropSpawner : public SpawnerFor<InteractiveObjectSpawner, RoomEventCondition::CharacterDeath> {
 protected:
  void onCreated() override;

 private:
  void HandleKnockedOut(CharacterBase& character);
};

// It is given a boss's rewards, but a knock-out doesn't drop them.
class BossCharacterDropSpawner
    : public SpawnerFor<CharacterDropSpawner, RoomEventCondition::BossCharacterDeath> {};

}  // namespace Tessarin
