/*
 * Gives typed, read-only access to the spawners held by the bridged base collections, with one
 * controller for crates and one template that serves the drops of ordinary and boss characters.
 */
#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Characters/CharacterDropSpawner.h"

// The spawners of a room by their kind, in the order of their creation.
namespace Tessarin {

struct CrateSpawnerCollectionController : BridgedComponentCollectionController<CrateSpawner> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  const auto& GetPickUpCrateSpawners() const { return GetItems(); }
};

template <class Spawner>
struct DropSpawnerCollectionController : BridgedComponentCollectionController<Spawner> {
  using BridgedComponentCollectionController<Spawner>::BridgedComponentCollectionController;
  // The base depends on Spawner, so without this-> the compiler wouldn't look for GetItems()
  // there.
  const auto& GetSpawners() const { return this->GetItems(); }
};
using CharacterDropSpawnerCollectionController = DropSpawnerCollectionController<CharacterDropSpawner>;
using BossCharacterDropSpawnerCollectionController =
    DropSpawnerCollectionController<BossCharacterDropSpawner>;

}  // namespace Tessarin
