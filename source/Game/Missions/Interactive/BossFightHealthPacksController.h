#pragma once
#include "Game/Missions/Interactive/SpawnerCollections.h"
#include "GameData/BossFights.h"

namespace Tessarin {

// Places health packs on the crate spawners in a boss fight's areas, anew for each loop.
class BossFightHealthPacksController {
 public:
  // The id of the reward, which is also that of its template.
  static constexpr std::string_view kRewardType = "Crate_HealSelf";

  BossFightHealthPacksController(Ref<const InteractiveObject> healthPackPrefab,
                                 Ref<const CrateSpawnerCollectionController> crateCollectionController)
      : _healthPackPrefab(std::move(healthPackPrefab)),
        _crateCollectionController(std::move(crateCollectionController)) {}

  // First removes the health packs of the previous call, unless they are persistent.
  void SetupHealthPacks(int currentBossLoop, const BossFight& bossFightData,
                        const InteractiveObjectServices& services);

 private:
  void PlacePacks(const List<BossLoopHealthPackParams>& packs, RoomEventCondition area, int currentBossLoop,
                  const InteractiveObjectServices& services);
  void PlacePack(const RandomHealthPackParams& pack, CrateSpawner& spawner,
                 const InteractiveObjectServices& services) const;

  Ref<const InteractiveObject> _healthPackPrefab;
  Ref<const CrateSpawnerCollectionController> _crateCollectionController;
  std::vector<Ref<CrateSpawner>> _expirableSpawners;
};

}  // namespace Tessarin
