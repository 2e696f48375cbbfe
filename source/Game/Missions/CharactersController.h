#pragma once
#include "Game/Missions/BarksController.h"
#include "Game/Missions/CompanionsController.h"
#include "framework/Names.h"

namespace Tessarin {

class AICharacter;
class ActionModeDataLoader;
class AssetReferencePoolsController;
class BossFightController;
class CharacterBase;
class Hero;
class LandmarksController;
class SpritesContainer;
struct Databases;
struct WeatherScenario;

// Knows every character of a mission, and what they all share.
//
// Open place: creating the hero, the companions and the mobs of a room (Initialize, CleanUp).
// Until then, whoever sets a fight up adds the characters and says when all are there.
class CharactersController : public Tracked {
 public:
  CharactersController(std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
                       std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController);

  const ActionModeDataLoader& GetActionModeDataLoader() const { return *_actionModeDataLoader; }
  const Databases& GetDatabases() const;
  const std::shared_ptr<AssetReferencePoolsController>& GetAssetReferencePoolsController() const {
    return _assetReferencePoolsController;
  }
  const BarksController& GetBarksController() const { return _barksController; }
  CompanionsController& GetCompanionsController() { return _companionsController; }
  // The power of the difficulty's enemies. 0 for a mission without a chapter.
  std::int32_t GetCurrentAIPower() const { return _currentAIPower; }
  LandmarksController* GetLandmarksController() const {
    return _landmarksController.get();
  }  // Null without a room.
  void SetLandmarksController(std::shared_ptr<LandmarksController> landmarks) {
    _landmarksController = std::move(landmarks);
  }
  // None unless the room is a boss's.
  const Ref<BossFightController>& GetBossFightController() const { return _bossFightController; }
  void SetBossFightController(Ref<BossFightController> controller) {
    _bossFightController = std::move(controller);
  }

  // Passive abilities wait for this, so that those that affect everybody miss nobody.
  bool IsInitialized() const { return _isInitialized; }
  void SetIsInitialized(bool isInitialized) { _isInitialized = isInitialized; }

  const Ref<Hero>& GetHero() const { return _hero; }
  // In the order in which they were added. One that was destroyed reads as none.
  const std::vector<Ref<CharacterBase>>& GetAllCharacters() const { return _allCharacters; }
  void AddCharacter(CharacterBase& character);  // A Hero becomes the mission's hero, also for the trees.
  void RemoveCharacter(CharacterBase& character);
  // A hidden copy of the same strength, loaded and ready to be spawned. It is taken off the list when it is knocked out.
  AICharacter& CloneMob(const AICharacter& mob);

  // What the characters' widgets need; set it before the first character is loaded.
  void SetWidgetServices(Ref<const ILocalizationProvider> localizationProvider,
                         Ref<const SpritesContainer> spritesContainer);
  const Ref<const SpritesContainer>& GetSpritesContainer() const { return _spritesContainer; }
  // Both come after the character is loaded, and before it is activated.
  void SpawnHealthBar(CharacterBase& character) const;  // It hangs under the character's ring, and needs one.
  void SpawnAmmoWidget(Hero& hero) const;               // Only for a weapon that has to reload.

  const Ref<const WeatherScenario>& GetCurrentWeatherScenario() const { return _currentWeatherScenario; }
  void SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario);

 private:
  std::shared_ptr<const ActionModeDataLoader> _actionModeDataLoader;
  std::shared_ptr<AssetReferencePoolsController> _assetReferencePoolsController;
  std::shared_ptr<LandmarksController> _landmarksController;
  Ref<BossFightController> _bossFightController;
  BarksController _barksController;
  CompanionsController _companionsController;
  std::int32_t _currentAIPower = 0;
  Ref<const WeatherScenario> _currentWeatherScenario;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<Hero> _hero;
  std::vector<Ref<CharacterBase>> _allCharacters;
  bool _isInitialized = false;
};

}  // namespace Tessarin
