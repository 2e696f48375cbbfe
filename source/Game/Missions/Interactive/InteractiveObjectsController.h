#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Game/Missions/Interactive/BossFightHealthPacksController.h"
#include "GameData/InteractiveObjects.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

struct PickUpItemDatabase;

// One of the mission's interactive objects, as the content defines it and as the backend has rolled it.
struct InteractiveObjectData {
  const DataModels::InteractiveObject* GameContentData = nullptr;  // Null when the content has no such entry.
  const InteractiveObjectInfo* ServerData = nullptr;
};

// What the controller needs to know of the mission. The MissionController fills it.
struct InteractiveObjectsMission {
  const MissionInfo* Info = nullptr;
  Id<InteractiveObjectList> InteractiveObjectsArrayId;  // The list for its difficulty.
  const DataModels::BossFight* BossFight = nullptr;
  Ref<LayoutController> Layout;
};

// Turns the rewards that the backend has rolled for a mission into crates and drops, and announces each that is picked
// up. One serves a mission: LoadAsync(), SetupInteractiveObjects(), and at the end Release() and Dispose().
class InteractiveObjectsController final : public Service, public IDisposable {
 public:
  // Any may be null: that kind of spawner gets nothing then.
  struct Spawners {
    Ref<const CrateSpawnerCollectionController> Crates;
    Ref<const CharacterDropSpawnerCollectionController> CharacterDrops;
    Ref<const BossCharacterDropSpawnerCollectionController> BossDrops;
  };

  InteractiveObjectsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                               Spawners spawners, Ref<const PickUpItemDatabase> pickUpItemDatabase,
                               Ref<const ILocalizationProvider> localizationProvider,
                               Ref<const SpritesContainer> spritesContainer);

  Event<const Text&, const Text&> OnInteractiveObjectPickedUp;  // The reward's id and its group.

  Task<> LoadAsync();  // The templates of all pick-ups. One that can't be loaded fails the task.

  // Shares the mission's rewards out among the room's spawners. A boss fight gets health packs instead, and calls
  // this again for each loop.
  void SetupInteractiveObjects(const InteractiveObjectsMission& mission,
                               CharactersController& charactersController,
                               Ref<RewardController> rewardController, int currentBossLoop);
  // Gives one spawner these rewards; after the call above. One without a template is logged and left out.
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
  std::shared_ptr<ILoadingContext> _assetLoadingContext;  // Null once it is disposed.
  Spawners _spawners;
  Ref<const PickUpItemDatabase> _pickUpItemDatabase;
  InteractiveObjectServices _services;
  std::vector<InteractiveObjectAsset> _interactiveObjectAssets;
  List<ClaimableReward> _crateRewards;  // The contents of all of the mission's collections.
  std::optional<BossFightHealthPacksController> _bossFightHealthPacksController;
};

}  // namespace Tessarin
