#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Game/Missions/Interactive/BossFightHealthPacksController.h"
#include "GameData/InteractiveObjects.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

struct PickUpItemDatabase;

// An interactive object of the mission, with its definition from the content and its rewards from the
// backend.
struct InteractiveObjectData {
  const DataModels::InteractiveObject* GameContentData = nullptr;  // Null if the content has no such entry.
  const InteractiveObjectInfo* ServerData = nullptr;
};

// The data about the mission that the controller needs. The MissionController provides it.
struct InteractiveObjectsMission {
  const MissionInfo* Info = nullptr;
  Id<InteractiveObjectList> InteractiveObjectsArrayId;  // The list for the mission's difficulty.
  const DataModels::BossFight* BossFight = nullptr;
  Ref<LayoutController> Layout;
};

// Creates crates and drops for the rewards that the backend has chosen for a mission, and reports each reward
// that is collected. There is one for each mission. Call LoadAsync(), SetupInteractiveObjects(), and at the
// end Release() and Dispose().
class InteractiveObjectsController final : public Service, public IDisposable {
 public:
  // Any may be null. There are no rewards for that kind of spawner then.
  struct Spawners {
    Ref<const CrateSpawnerCollectionController> Crates;
    Ref<const CharacterDropSpawnerCollectionController> CharacterDrops;
    Ref<const BossCharacterDropSpawnerCollectionController> BossDrops;
  };

  InteractiveObjectsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                               Spawners spawners, Ref<const PickUpItemDatabase> pickUpItemDatabase,
                               Ref<const ILocalizationProvider> localizationProvider,
                               Ref<const SpritesContainer> spritesContainer);

  Event<const Text&, const Text&> OnInteractiveObjectPickedUp;  // Passes the reward's id and its group.

  // Loads the templates of all objects to collect. The task fails if one can't be loaded.
  Task<> LoadAsync();

  // Distributes the mission's rewards to the room's spawners. In a boss fight there are health packs instead,
  // and this is called again for each loop.
  void SetupInteractiveObjects(const InteractiveObjectsMission& mission,
                               CharactersController& charactersController,
                               Ref<RewardController> rewardController, int currentBossLoop);
  // Gives these rewards to a single spawner. Call it after the function above. Rewards without a template are
  // logged and left out.
  void SetupInteractiveObjects(const List<ClaimableReward>& rewards, InteractiveObjectSpawner& spawner,
                               Ref<LayoutController> layoutController);

  void SendInteractiveObjectPickedUpEvent(const Text& rewardId, const Text& groupId) const {
    OnInteractiveObjectPickedUp(rewardId, groupId);
  }

  void Release();
  void Dispose() override;

 private:
  struct InteractiveObjectAsset {
    Text Id;
    std::shared_ptr<IAddressableOperation<Ref<InteractiveObject>>> AssetHandler;
    Ref<const InteractiveObject> Prefab;
  };
  using AnySpawners = std::vector<Ref<InteractiveObjectSpawner>>;

  void AssignToRoom(const InteractiveObjectsMission& mission, const GameContent& content);
  void AssignToSpawners(std::span<const InteractiveObjectData> objects, const AnySpawners& spawners,
                        RoomEventCondition unlockCondition);
  Ref<const InteractiveObject> FindPrefab(std::string_view assetId) const;

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoadingContext;  // Null after Dispose().
  Spawners _spawners;
  Ref<const PickUpItemDatabase> _pickUpItemDatabase;
  InteractiveObjectServices _services;
  std::vector<InteractiveObjectAsset> _interactiveObjectAssets;
  List<ClaimableReward> _crateRewards;  // The contents of all collections in the mission.
  std::optional<BossFightHealthPacksController> _bossFightHealthPacksController;
};

}  // namespace Tessarin
