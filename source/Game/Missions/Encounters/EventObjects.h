#pragma once
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"

namespace Tessarin {

// A view of the two lists that designers attach to a moment, such as the end of a wave. Empty entries are skipped.
struct EventObjects {
  const List<Ref<InteractiveObjectSpawner>>& ToSpawn;
  const List<Ref<TriggerableObject>>& ToTrigger;

  // Tells the spawners among them which moment theirs is, so that they get the rewards that are meant for it.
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
