#pragma once
#include "Core/AssetLoader/AssetsControllerBase.h"
#include "Data/Models/SplinteredStates.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

class AICharacter;
class Companion;
class Hero;
class WaveSpawn;
struct CharacterDatabase;
struct EncounterMonitorCollectionController;
struct MobTagDatabase;

// Loads the templates of a mission's hero, companions and mobs, each of them once. First the characters are
// set, then LoadDataAsync() loads all of them. The databases must outlive it.
class CharacterAssetsController final : public AssetsControllerBase {
 public:
  CharacterAssetsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                            const CharacterDatabase& characterDatabase, const MobTagDatabase& mobDatabase)
      : AssetsControllerBase(std::move(assetLoaderController)),
        _characterDatabase(characterDatabase),
        _mobDatabase(mobDatabase) {}

  // The first two functions throw NotFoundError for a character that is not in the database, and for a hero
  // without a template.
  void SetHeroToLoad(const CharacterSplinteredState& heroState);
  void SetCompanionsToLoad(std::span<const CharacterSplinteredState* const> companionStates);
  // Call it when the mobs have been chosen.
  void SetMobsToLoad(const EncounterMonitorCollectionController& encounterMonitors);

  // Also assigns the templates to the wave spawns. Fails if a template can't be loaded. Companions and mobs
  // without a template are left out.
  Task<> LoadDataAsync() override;
  bool IsLoaded() const override { return _isLoaded; }
  void ReleaseData() override;

  // For tools. Both functions return null for an id that is not in the database.
  Task<Ref<Companion>> LoadCompanionAsync(Text companionId);
  Task<Ref<AICharacter>> LoadMobAsync(Text mobId);

  const Text& GetHeroId() const { return _heroId; }
  const Ref<Hero>& GetHeroPrefab() const { return _heroPrefab; }
  // In the order in which the companions were set.
  const Map<Ref<Companion>>& GetCompanionPrefabsById() const { return _companionPrefabsById; }
  const std::vector<Ref<WaveSpawn>>& GetWaveSpawns() const { return _waveSpawns; }

 private:
  const AssetReference& GetMissionPrefab(const Text& characterId) const;
  Task<Ref<SceneObject>> LoadTemplateAsync(const AssetReference& reference);
  SceneObject* TryGetLoaded(const AssetReference* reference) const;

  const CharacterDatabase& _characterDatabase;
  const MobTagDatabase& _mobDatabase;

  Text _heroId;
  AssetReference _heroAssetToLoad;
  Map<AssetReference> _companionAssetsToLoadByCompanionId;
  std::vector<Ref<WaveSpawn>> _waveSpawns;

  Map<std::shared_ptr<IAddressableOperation<Ref<SceneObject>>>> _characterLoadOperationsByAssetReference;
  Ref<Hero> _heroPrefab;
  Map<Ref<Companion>> _companionPrefabsById;
  bool _isLoaded = false;
};

}  // namespace Tessarin
