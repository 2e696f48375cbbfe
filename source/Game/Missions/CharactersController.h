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

// Makes and knows every character of a mission, and what they all share. A mission calls, in this order:
//
//   SetCommonRoomParameters()          when the room is laid out
//   Initialize()                       when the CharacterAssetsController has loaded
//   SetWeatherScenarioOnCharacters()   and then it loads the animation clips of GetAllCharacters()
//   CleanUp()                          when it is left, at whichever point that is
class CharactersController : public Tracked {
 public:
  struct Dependencies {
    std::shared_ptr<const CharacterAssetsController> CharacterAssets;
    std::shared_ptr<AssetReferencePoolsController> Pools;
    std::shared_ptr<SpriteAtlasController> SpriteAtlases;  // Without it the characters' rings have no icons.
    std::shared_ptr<const MissionController> Mission;
    std::shared_ptr<const IPlayerState> Player;
    Ref<RewardController> Rewards;
    Ref<const ILocalizationProvider> Localization;
    std::shared_ptr<const MobPowerController> MobPower;
    Ref<BossFightController> BossFight;  // Null unless the room is a boss's.
  };
  // The definitions and the databases must outlive it.
  CharactersController(const GameDefinitions& definitions, const Databases& databases,
                       Dependencies dependencies);
  // For a fight outside a mission; see the last group of functions.
  CharactersController(std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
                       std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController);

  // ---- Life
  // Throws NotFoundError when the room has no spawn point for the hero.
  void SetCommonRoomParameters(Ref<LayoutController> layoutController, const RoomCollections& room,
                               Ref<MuzzleLightsManager> muzzleLightsManager);
  // Makes the hero, the hidden mobs of all waves, and the first companions, hidden too. Throws StateError when it comes
  // too early, and NotFoundError for a companion whose template in the database is no CompanionTemplate.
  void Initialize(const Ref<Camera>& mainCamera, int maxCompanionCount);
  // Passive abilities wait for this, so that those that affect everybody miss nobody.
  bool IsInitialized() const { return _isInitialized; }
  void SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario);
  void CleanUp();

  // ---- The characters, in the order in which they were made. A mob leaves both lists when it is knocked out; one that
  // was destroyed reads as null.
  const Ref<Hero>& GetHero() const { return _hero; }
  const std::vector<Ref<AICharacter>>& GetMobCharacters() const { return _mobCharacters; }  // Without copies.
  const std::vector<Ref<CharacterBase>>& GetAllCharacters() const { return _allCharacters; }
  AICharacter& CloneMob(const AICharacter& mob);  // Hidden, of the same strength, and ready to be spawned.

  // ---- What they share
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
  // The power of the difficulty's enemies. 0 for a mission without a chapter.
  std::int32_t GetCurrentAIPower() const { return _currentAIPower; }

  // ---- For whoever sets up a fight without a mission, in place of Initialize
  // What the characters' widgets need; set it before the first character is loaded.
  void SetWidgetServices(Ref<const ILocalizationProvider> localizationProvider,
                         Ref<const SpritesContainer> spritesContainer);
  void SetLandmarksController(std::shared_ptr<LandmarksController> landmarks) {
    _landmarksController = std::move(landmarks);
  }
  void SetBossFightController(Ref<BossFightController> controller) {
    _dependencies.BossFight = std::move(controller);
  }
  void AddCharacter(CharacterBase& character);  // A Hero becomes the mission's hero, also for the trees.
  void RemoveCharacter(CharacterBase& character);
  // Both come after the character is loaded, and before it is activated.
  void SpawnHealthBar(CharacterBase& character) const;  // It hangs under the character's ring, and needs one.
  void SpawnAmmoWidget(Hero& hero) const;               // Only for a weapon that has to reload.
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
