/*
 * Loads the pick-up templates and distributes a mission's rewards to spawners. LoadAsync() fills
 * the template list that FindPrefab() searches, so it has to finish before any setup. The room
 * setup pairs mission objects with their definitions, picks spawners by unlock condition, and
 * hands each chosen spawner its rewards in one go; a boss fight goes to the health pack controller
 * instead. The services and crate rewards stored by the room setup are reused when a single
 * spawner is filled later.
 */
#include "Game/Missions/Interactive/InteractiveObjectsController.h"

#include <fmt/format.h>

#include "Data/Rewards/RewardController.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "GameData/GameContent.h"
#include "engine/maths/Random.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

// Currencies of a group have a common template, except for basic currencies and experience.
std::string_view GetAssetId(const ClaimableReward& reward) {
  // A currency "a" of group "G" uses the template "G", while "a" of group "BasicCurrency" uses
  // "a". Apart from the collection literal, the result points into the reward and must not outlive
  // it.
  if (reward.type == "collection") return "collection";
  const Text& group = reward.itemSpecificData.groupId;
  return reward.type == "currency" && group != "BasicCurrency" && group != "Experience" ? group : reward.id;
}

// Gives null if there is no list or no entry with this id. The pointer refers into the list, which
// has to stay unchanged while it is used.
const DataModels::InteractiveObject* FindDefinition(const InteractiveObjectList* list, const Text& id) {
  if (!list) return nullptr;
  const auto found = std::ranges::find(list->interactiveObjects, id, &DataModels::InteractiveObject::id);
  return found == list->interactiveObjects.end() ? nullptr : &*found;
}

// The rewards of each spawner, in the order in which the spawners got their first one.
class RewardsBySpawner {
 public:
  // A linear search keeps the order of first use: adding r1 to A, r2 to B and r3 to A gives A with
  // r1 and r3, then B with r2.
  void Add(const Ref<InteractiveObjectSpawner>& spawner, const ClaimableReward& reward) {
    const auto found = std::ranges::find(_entries, spawner, &Entry::first);
    (found == _entries.end() ? _entries.emplace_back(spawner, noItems) : *found).second.push_back(reward);
  }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }

 private:
  using Entry = std::pair<Ref<InteractiveObjectSpawner>, List<ClaimableReward>>;
  std::vector<Entry> _entries;
};

}  // namespace

// The context is created from the member, not from the parameter, which has been moved from by
// then. This relies on _assetLoaderController being declared before _assetLoadingContext. The
// services for characters, layout and rewards stay null until SetupInteractiveObjects().
InteractiveObjectsController::InteractiveObjectsController(
    std::shared_ptr<AssetLoaderController> assetLoaderController, Spawners spawners,
    Ref<const PickUpItemDatabase> pickUpItemDatabase, Ref<const ILocalizationProvider> localizationProvider,
    Ref<const SpritesContainer> spritesContainer)
    : _assetLoaderController(std::move(assetLoaderController)),
      _assetLoadingContext(_assetLoaderController->CreateContext()),
      _spawners(std::move(spawners)),
      _pickUpItemDatabase(std::move(pickUpItemDatabase)),
      _services{.InteractiveObjects = this,
                .Localization = std::move(localizationProvider),
                .Sprites = std::move(spritesContainer)} {}

Task<> InteractiveObjectsController::LoadAsync() {
  std::vector<InteractiveObjectAsset> assets;
  for (const Ref<PickUpItemTemplate>& item : _pickUpItemDatabase->GetAllTemplates())
    if (item)
      assets.push_back({item->Id, _assetLoadingContext->Load<InteractiveObject>(item->AssetReference, true)});
  // Waiting begins after all loads have been requested, so one load need not finish before the
  // next is requested.
  for (InteractiveObjectAsset& asset : assets) {
    asset.Prefab = co_await asset.AssetHandler->GetTask();
    if (!asset.Prefab)
      throw NotFoundError(fmt::format("the pick-up \"{}\" could not be loaded: {}", asset.Id,
                                      asset.AssetHandler->GetError()));
  }
  // Stored only when all templates are there. If a load fails, the exception leaves the previous
  // list in place.
  _interactiveObjectAssets = std::move(assets);
}

// The list is emptied before its handles are released, so a second call has nothing left to
// release. Call it before Dispose(), which drops both the context and the list.
void InteractiveObjectsController::Release() {
  for (const InteractiveObjectAsset& asset : std::exchange(_interactiveObjectAssets, {}))
    if (_assetLoadingContext) _assetLoadingContext->TryRelease(asset.AssetHandler);
}

void InteractiveObjectsController::Dispose() {
  // Taking the context out of the member makes repeated calls harmless and tells Release() that it
  // is gone.
  if (_assetLoadingContext)
    _assetLoaderController->ReleaseContext(std::exchange(_assetLoadingContext, nullptr));
  _interactiveObjectAssets.clear();
}

// An unknown id is logged and gives null, which callers have to handle.
Ref<const InteractiveObject> InteractiveObjectsController::FindPrefab(std::string_view assetId) const {
  for (const InteractiveObjectAsset& asset : _interactiveObjectAssets)
    if (asset.Id == assetId) return asset.Prefab;
  logError(fmt::format("There is no pick-up template \"{}\".", assetId));
  return {};
}

void InteractiveObjectsController::SetupInteractiveObjects(const InteractiveObjectsMission& mission,
                                                           CharactersController& charactersController,
                                                           Ref<RewardController> rewardController,
                                                           int currentBossLoop) {
  // Kept in the member because the overload for a single spawner copies these services later.
  _services.Characters = &charactersController;
  _services.Rewards = std::move(rewardController);
  _services.Layout = mission.Layout;
  if (mission.Info) _crateRewards = mission.Info->crateRewards;
  if (!mission.BossFight)
    return AssignToRoom(mission, charactersController.GetActionModeDataLoader().GetGameContent());

  // Created in the first loop and kept for the later ones, so the prefab is looked up once and the
  // controller's state carries over between loops.
  if (!_bossFightHealthPacksController)
    _bossFightHealthPacksController.emplace(FindPrefab(BossFightHealthPacksController::kRewardType),
                                            _spawners.Crates);
  _bossFightHealthPacksController->SetupHealthPacks(currentBossLoop, *mission.BossFight, _services);
}

void InteractiveObjectsController::AssignToRoom(const InteractiveObjectsMission& mission,
                                                const GameContent& content) {
  if (!mission.Info || !mission.Info->interactiveObjects.present() || !content.InteractiveObjects.present())
    return;
  const InteractiveObjectList* definitions =
      content.InteractiveObjects.find(mission.InteractiveObjectsArrayId);
  // The entries only point into the mission and the content, so they must not be kept beyond this
  // call.
  std::vector<InteractiveObjectData> objects;
  for (const InteractiveObjectInfo& info : mission.Info->interactiveObjects)
    objects.push_back({FindDefinition(definitions, info.id), &info});
  // Objects without a definition have to go before the assignment, which dereferences the
  // definition of each remaining one.
  if (std::erase_if(objects, [](const InteractiveObjectData& each) { return !each.GameContentData; }) > 0)
    logError("The interactive objects in your Game Content and your Vantor Server are not matching.");

  // A missing collection is skipped. Each call handles just the objects with its own unlock
  // condition, so an object meant for crates is not considered for character drops.
  const auto assignTo = [&](const auto& collection, RoomEventCondition unlockCondition) {
    if (collection)
      AssignToSpawners(objects, {collection->GetItems().begin(), collection->GetItems().end()},
                       unlockCondition);
  };
  assignTo(_spawners.CharacterDrops, RoomEventCondition::CharacterDeath);
  assignTo(_spawners.Crates, RoomEventCondition::RoomEnter);
  assignTo(_spawners.BossDrops, RoomEventCondition::BossCharacterDeath);
}

void InteractiveObjectsController::AssignToSpawners(std::span<const InteractiveObjectData> objects,
                                                    const AnySpawners& spawners,
                                                    RoomEventCondition unlockCondition) {
  if (spawners.empty()) return;
  // Rewards are gathered first and handed over together, because CreateInteractiveObjects()
  // forgets a spawner's earlier objects. Creating them one by one would leave the spawner with the
  // last reward only.
  RewardsBySpawner assigned;
  for (const auto& [definition, rolled] : objects) {
    if (!equalsIgnoringCase(definition->unlockCondition, reflect::nameOf(unlockCondition))) continue;
    // A copy, since spawners with another trigger condition, and later the used crates, are
    // removed from it.
    AnySpawners candidates = spawners;
    std::erase_if(candidates, [&](const Ref<InteractiveObjectSpawner>& each) {
      return !each || definition->unlockCondition != reflect::nameOf(each->GetTriggerCondition());
    });
    for (const ClaimableReward& reward : rolled->possibleRewards) {
      // Reached when no spawner has the right condition or the crates have run out: with two
      // crates and three rewards, the third is logged and left out.
      if (candidates.empty()) {
        logWarning(fmt::format("No spawner is left for the reward \"{}\" of \"{}\".", reward.id, rolled->id));
        continue;
      }
      // The last candidate is drawn only when it is the only one.
      const auto spawner =
          candidates.begin() + Random::global().intIn(0, static_cast<std::int32_t>(candidates.size()) - 1);
      // This sees objects from an earlier setup, not the rewards gathered in this call, whose
      // objects don't exist yet. Character and boss spawners can therefore collect several rewards
      // here.
      if ((*spawner)->ContainsRewards()) continue;
      assigned.Add(*spawner, reward);
      if (unlockCondition == RoomEventCondition::RoomEnter)
        candidates.erase(spawner);  // One reward for each crate.
    }
  }
  for (const auto& [spawner, rewards] : assigned)
    SetupInteractiveObjects(rewards, *spawner, _services.Layout);
}

// Rewards without a template are skipped. For collections, the matching crate rewards are gathered
// into one list, which the spawner splits up again by collection id when it initializes the
// objects.
void InteractiveObjectsController::SetupInteractiveObjects(const List<ClaimableReward>& rewards,
                                                           InteractiveObjectSpawner& spawner,
                                                           Ref<LayoutController> layoutController) {
  std::vector<RewardPrefab> prefabs;
  List<ClaimableReward> contents;
  for (const ClaimableReward& reward : rewards) {
    if (const auto prefab = FindPrefab(GetAssetId(reward))) prefabs.push_back({reward, prefab});
    if (reward.type == "collection")
      std::ranges::copy(GetContentsOf(reward, _crateRewards), std::back_inserter(contents));
  }
  // A copy, so that the given layout applies to this spawner alone and the stored services keep
  // theirs.
  InteractiveObjectServices services = _services;
  services.Layout = std::move(layoutController);
  spawner.CreateInteractiveObjects(services, prefabs, contents);
  // Must follow the creation, as Spawn() acts on the objects that exist by then. With other
  // conditions they stay hidden until Spawn() or DropRewards() is called.
  if (spawner.GetSpawnCondition() == RoomEventCondition::RoomEnter) spawner.Spawn();
}

}  // namespace Tessarin
