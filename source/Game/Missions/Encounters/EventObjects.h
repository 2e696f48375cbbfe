#pragma once
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"

namespace Tessarin {

// The objects that designers have assigned to an event, such as the end of a wave. Empty entries are skipped.
struct EventObjects {
  const List<Ref<InteractiveObjectSpawner>>& ToSpawn;
  const List<Ref<TriggerableObject>>& ToTrigger;

  // Sets the event of the spawners among them, which then get the rewards for this event.
  void SetCondition(RoomEventCondition condition) const {
    for (const auto& each : ToSpawn)
      if (each) each->SetSpawnCondition(condition);
    for (const auto& each : ToTrigger)
      if (auto* spawner = dynamic_cast<InteractiveObjectSpawner*>(each.get()))
        spawner->SetTriggerCondition(condition);
  }

  void SpawnAndTrigger() const {
    for (const auto& each : ToSpawn)
      if (each) each->Spawn();
    for (const auto& each : ToTrigger)
      if (each) each->Trigger();
  }
};

}  // namespace Tessarin
