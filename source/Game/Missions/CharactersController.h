#pragma once
#include "Game/Missions/BarksController.h"
#include "Game/Missions/CompanionsController.h"
#include "framework/Names.h"

namespace Tessarin {

class ActionModeCharacterData;
class ActionModeDataLoader;
class AssetReferencePoolsController;
class BossFightController;
class CharacterAssetsController;
class CharacterBase;
class GameDefinitions;
class IPlayerState;
class LandmarksController;
class LayoutController;
class MissionController;
class MobPowerController;
class MuzzleLightsManager;
class RewardController;
class RoomCollections;
class SpawnPoint;
class SpriteAtlasController;
class SpritesContainer;
struct AIContext;
struct ActionModeCharacterLoadingParameters;
struct CameraConfinerCollectionController;
struct Databases;
struct WeatherScenario;

// Creates and manages all characters of a mission, and the data that they share. A mission calls these
// functions in this order:
//
//   SetCommonRoomParameters()          When the room has been set up.
//   Initialize()                       When the CharacterAssetsController has loaded the templates.
//   SetWeatherScenarioOnCharacters()   Afterwards the animation clips of GetAllCharacters() are loaded.
//   CleanUp()                          When the mission is left, even before the other calls.
class CharactersController : public Tracked {
 public:
  struct Dependencies {
    std::shared_ptr<const CharacterAssetsController> CharacterAssets;
    std::shared_ptr<AssetReferencePoolsController> Pools;
    // If null, the rings below the characters have no icons.
    std::shared_ptr<SpriteAtlasController> SpriteAtlases;
    std::shared_ptr<const MissionController> Mission;
    std::shared_ptr<const IPlayerState> Player;
    Ref<RewardController> Rewards;
    Ref<const ILocalizationProvider> Localization;
    std::shared_ptr<const MobPowerController> MobPower;
    Ref<BossFightController> BossFight;  // Null unless this is a boss's room.
  };
  // The definitions and the databases must outlive it.
  CharactersController(const GameDefinitions& definitions, const Databases& databases,
                       Dependencies dependencies);
  // For a fight outside a mission; see the last group of functions.
  CharactersController(std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
                       std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController);

  // ---- Setup and end
  // Throws NotFoundError if the room has no spawn point for the hero.
  void SetCommonRoomParameters(Ref<LayoutController> layoutController, const RoomCollections& room,
                               Ref<MuzzleLightsManager> muzzleLightsManager);
  // Creates the hero and, hidden, the mobs of all waves and the first companions. Throws StateError if it is
  // called too early, and NotFoundError if a companion's template in the database is not a CompanionTemplate.
  void Initialize(const Ref<Camera>& mainCamera, int maxCompanionCount);
  // Passive abilities wait until it returns true, so that those for all characters leave nobody out.
  bool IsInitialized() const { return _isInitialized; }
  void SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario);
  void CleanUp();

  // ---- The characters, in the order of their creation. Mobs are removed from both lists when they are
  // knocked out. A destroyed mob is null.
  const Ref<Hero>& GetHero() const { return _hero; }
  const std::vector<Ref<AICharacter>>& GetMobCharacters() const { return _mobCharacters; }  // Without clones.
  const std::vector<Ref<CharacterBase>>& GetAllCharacters() const { return _allCharacters; }
  // Returns a hidden mob of the same strength, which can be spawned.
  AICharacter& CloneMob(const AICharacter& mob);

  // ---- Shared data
  const ActionModeDataLoader& GetActionModeDataLoader() const { return *_actionModeDataLoader; }
  const Databases& GetDatabases() const;
  const std::shared_ptr<AssetReferencePoolsController>& GetAssetReferencePoolsController() const {
    return _dependencies.Pools;
  }
  const std::shared_ptr<SpriteAtlasController>& GetSpriteAtlasController() const {
    return _dependencies.SpriteAtlases;
  }
  const Ref<const SpritesContainer>& GetSpritesContainer() const { return _spritesContainer; }
  const BarksController& GetBarksController() const { return _barksController; }
  CompanionsController& GetCompanionsController() { return _companionsController; }
  // Null without a room.
  LandmarksController* GetLandmarksController() const { return _landmarksController.get(); }
  const Ref<BossFightController>& GetBossFightController() const { return _dependencies.BossFight; }
  const Ref<MuzzleLightsManager>& GetMuzzleLightsManager() const { return _muzzleLightsManager; }
  const Ref<const WeatherScenario>& GetCurrentWeatherScenario() const { return _currentWeatherScenario; }
  // The power of the enemies at the mission's difficulty, or 0 for a mission without a chapter.
  std::int32_t GetCurrentAIPower() const { return _currentAIPower; }

  // ---- For a fight without a mission, instead of Initialize()
  // The services for the characters' widgets. Set them before the first character is loaded.
  void SetWidgetServices(Ref<const ILocalizationProvider> localizationProvider,
                         Ref<const SpritesContainer> spritesContainer);
  void SetLandmarksController(std::shared_ptr<LandmarksController> landmarks) {
    _landmarksController = std::move(landmarks);
  }
  void SetBossFightController(Ref<BossFightController> controller) {
    _dependencies.BossFight = std::move(controller);
  }
  // A Hero becomes the hero of the fight, also for behaviour trees.
  void AddCharacter(CharacterBase& character);
  void RemoveCharacter(CharacterBase& character);
  // Call these when the character is loaded and not active yet.
  void SpawnHealthBar(CharacterBase& character) const;  // A child of the character's ring, which must exist.
  void SpawnAmmoWidget(Hero& hero) const;               // Does nothing for a weapon that needs no reloading.
  void SetIsInitialized(bool isInitialized) { _isInitialized = isInitialized; }

 private:
  void CreateHero(const Ref<Camera>& mainCamera);
  void SetLowestReachableHealth(Hero& hero) const;
  void CreateMobInstances();
  void CreateCompanion(int index, const Text& templateId, const Companion& prefab);
  ActionModeCharacterLoadingParameters GetLoadingParameters(const Text& characterId) const;
  const Ref<Camera>& GetRoomCamera() const;

  void HandleMobCharacterKilled(CharacterBase& character, const ActionModeCharacterData* attackerData);
  void HandleAbilityClaimed(bool isHero, const Text& abilityId);
  void HandleEffectsClaimed(const Text& effectId);

  Dependencies _dependencies;
  std::shared_ptr<const ActionModeDataLoader> _actionModeDataLoader;
  BarksController _barksController;
  CompanionsController _companionsController;
  Ref<const SpritesContainer> _spritesContainer;
  std::int32_t _currentAIPower = 0;

  Ref<LayoutController> _layoutController;
  Ref<const CameraConfinerCollectionController> _cameraConfinerCollectionController;
  Ref<SpawnPoint> _heroSpawnPoint;
  Ref<MuzzleLightsManager> _muzzleLightsManager;
  std::shared_ptr<LandmarksController> _landmarksController;
  Ref<const WeatherScenario> _currentWeatherScenario;

  Ref<Hero> _hero;
  std::vector<Ref<AICharacter>> _mobCharacters;
  std::vector<Ref<CharacterBase>> _allCharacters;
  std::shared_ptr<AIContext> _aiContext;
  bool _isInitialized = false;
};

}  // namespace Tessarin
