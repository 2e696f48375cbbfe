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

// Loads the templates of a mission's hero, companions and mobs, each once. It is told who takes part, and then loads
// them all together. The databases must outlive it.
class CharacterAssetsController final : public AssetsControllerBase {
 public:
  CharacterAssetsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                            const CharacterDatabase& characterDatabase, const MobTagDatabase& mobDatabase)
      : AssetsControllerBase(std::move(assetLoaderController)),
        _characterDatabase(characterDatabase),
        _mobDatabase(mobDatabase) {}

  // The first two throw NotFoundError for a character that the database lacks, and for a hero without a template.
  void SetHeroToLoad(const CharacterSplinteredState& heroState);
  void SetCompanionsToLoad(std::span<const CharacterSplinteredState* const> companionStates);
  // After the mobs are chosen.
  void SetMobsToLoad(const EncounterMonitorCollectionController& encounterMonitors);

  // Hands each wave spawn its template. Fails with the first template that can't be loaded; a companion or mob that
  // names none is left out.
  Task<> LoadDataAsync() override;
  bool IsLoaded() const override { return _isLoaded; }
  void ReleaseData() override;

  // For tools. Both give none for an id that the database lacks.
  Task<Ref<Companion>> LoadCompanionAsync(Text companionId);
  Task<Ref<AICharacter>> LoadMobAsync(Text mobId);

  const Text& GetHeroId() const { return _heroId; }
  const Ref<Hero>& GetHeroPrefab() const { return _heroPrefab; }
  // In the order in which the companions were given.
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
