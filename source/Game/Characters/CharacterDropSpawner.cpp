/*
 * Connects a character's knock-out with the dropping of rewards: creation subscribes to the
 * CharacterBase on the same object, and the handler passes its wave on to DropRewards().
 */
#include "Game/Characters/CharacterDropSpawner.h"

#include "Game/AI/AICharacter.h"

template struct reflect::Class<Tessarin::CharacterDropSpawner, Tessarin::InteractiveObjectSpawner>;
template struct reflect::Class<Tessarin::BossCharacterDropSpawner, Tessarin::CharacterDropSpawner>;

namespace Tessarin {

void CharacterDropSpawner::onCreated() {
  InteractiveObjectSpawner::onCreated();
  if (CharacterBase* character = object().find<CharacterBase>())
    character->OnKnockedOut.add(
        this, [this](CharacterBase& fallen, const ActionModeCharacterData*) { HandleKnockedOut(fallen); });
}

void CharacterDropSpawner::HandleKnockedOut(CharacterBase& character) {
  // The boss spawner inherits this handler with another condition, so it stops here.
  if (GetSpawnCondition() != RoomEventCondition::CharacterDeath) return;
  const auto* mob = dynamic_cast<const AICharacter*>(&character);
  DropRewards(mob ? std::optional(mob->WaveId) : std::nullopt);
}

}  // namespace Tessarin
