/*
 * Distributes healing crates at random for one loop of a boss fight. It first clears the spawners
 * remembered in _expirableSpawners, then serves the rest area and the fight area separately, each
 * from its own set of spawners. Spawners used for packs that are not persistent are remembered for
 * the next call.
 */
#include "Game/Missions/Interactive/BossFightHealthPacksController.h"

#include "Data/Missions/BossFightPoints.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Utilities/Collections/CollectionExtensions.h"

namespace Tessarin {

void BossFightHealthPacksController::SetupHealthPacks(int currentBossLoop, const BossFight& bossFightData,
                                                      const InteractiveObjectServices& services) {
  // The exchange empties the list, so that this call can fill it anew. It comes before the check
  // below, so old packs disappear even if no new ones can be placed.
  for (const Ref<CrateSpawner>& spawner : std::exchange(_expirableSpawners, {}))
    if (spawner) spawner->ClearRewards();
  if (!_healthPackPrefab || !_crateCollectionController) return;
  PlacePacks(bossFightData.restAreaHealthPacks, RoomEventCondition::BossRestAreaDrop, currentBossLoop,
             services);
  PlacePacks(bossFightData.fightAreaHealthPacks, RoomEventCondition::BossFightAreaDrop, currentBossLoop,
             services);
}

void BossFightHealthPacksController::PlacePacks(const List<BossLoopHealthPackParams>& packs,
                                                RoomEventCondition area, int currentBossLoop,
                                                const InteractiveObjectServices& services) {
  std::vector<Ref<CrateSpawner>> spawners = _crateCollectionController->GetPickUpCrateSpawners();
  std::erase_if(spawners,
                [&](const Ref<CrateSpawner>& each) { return !each || each->GetTriggerCondition() != area; });

  for (const BossLoopHealthPackParams& entry : packs) {
    if (!Evaluate(entry.bossLoopConditions, currentBossLoop)) continue;
    // Each pick rolls its own odds: an amount of 3 at 50 percent gives between 0 and 3 packs. A
    // failed roll uses up no spawner.
    for (int pick = 0; pick < entry.pickAmount; ++pick) {
      if (spawners.empty()) return;
      if (Random::global().floatIn(0, 1) > static_cast<float>(entry.healthPackParams.oddsPercentage) / 100)
        continue;
      const Ref<CrateSpawner> spawner = GetRandomElement(spawners);
      PlacePack(entry.healthPackParams, *spawner, services);
      // Keeps later picks and entries of this area from drawing the same spawner again.
      std::erase(spawners, spawner);
      if (!entry.isPersistent) _expirableSpawners.push_back(spawner);
    }
  }
}

void BossFightHealthPacksController::PlacePack(const RandomHealthPackParams& pack, CrateSpawner& spawner,
                                               const InteractiveObjectServices& services) const {
  // A spawner that is still filled keeps its rewards, and the pick is spent without a new pack.
  if (spawner.ContainsRewards()) return;
  RewardPrefab health{.Prefab = _healthPackPrefab};
  health.Reward.id = kRewardType;
  health.Reward.type = "Effect";
  health.Reward.amount = Random::global().intIn(pack.healMin, pack.healMax);
  spawner.CreateInteractiveObjects(services, {&health, 1}, {});
  spawner.Spawn();
}

}  // namespace Tessarin
