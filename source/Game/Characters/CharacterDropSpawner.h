#pragma once
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"

namespace Tessarin {

class CharacterBase;

// Spawns the drops of the character on the same object when it is knocked out.
class CharacterDropSpawner : public SpawnerFor<InteractiveObjectSpawner, RoomEventCondition::CharacterDeath> {
 protected:
  void onCreated() override;

 private:
  void HandleKnockedOut(CharacterBase& character);
};

// Gets the rewards of a boss, which a knock-out doesn't drop.
class BossCharacterDropSpawner
    : public SpawnerFor<CharacterDropSpawner, RoomEventCondition::BossCharacterDeath> {};

}  // namespace Tessarin
