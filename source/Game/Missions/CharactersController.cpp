#include "Game/Missions/CharactersController.h"

#include "Data/Weather/WeatherScenario.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Tasks/AIContext.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Widgets/AmmoWidget.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

CharactersController::CharactersController(
    std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
    std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController)
    : _actionModeDataLoader(std::move(actionModeDataLoader)),
      _assetReferencePoolsController(std::move(assetReferencePoolsController)),
      _barksController(_actionModeDataLoader->GetGameContent()) {}

const Databases& CharactersController::GetDatabases() const { return _actionModeDataLoader->GetDatabases(); }

void CharactersController::AddCharacter(CharacterBase& character) {
  _allCharacters.emplace_back(&character);
  auto* hero = dynamic_cast<Hero*>(&character);
  if (!hero) return;
  _hero = hero;
  TreeGlobals::AIContext.value() = std::make_shared<AIContext>(AIContext{hero->GetMainCamera(), hero});
  TreeGlobals::HeroGameObject.value() = &hero->object();
}

void CharactersController::RemoveCharacter(CharacterBase& character) {
  std::erase(_allCharacters, &character);
  if (_hero.get() == &character) _hero = nullptr;
}

AICharacter& CharactersController::CloneMob(const AICharacter& mob) {
  AICharacter& copy = instantiate(mob);
  if (copy.GetPackBehaviour()) copy.GetPackBehaviour()->IsLeader = false;
  const ActionModeCharacterData& data = *mob.GetCharacterData();
  copy.LoadCharacterData({.CharacterId = data.CharacterId,
                          .Faction = data.Faction,
                          .Level = data.CharacterLevel,
                          .Rank = data.CharacterRank,
                          .Power = data.CharacterPower,
                          .IsPlayingSpawnAnimation = false,
                          .IsInitializingProjectilePool = false},
                         mob.GetSurroundings(), std::array{AnimationClipSelector::Default});
  copy.OnKnockedOut.add(
      this, [this](CharacterBase& fallen, const ActionModeCharacterData*) { RemoveCharacter(fallen); });
  AddCharacter(copy);
  SpawnHealthBar(copy);
  copy.object().setActive(false);
  copy.IsSetupCompleted = true;
  return copy;
}

void CharactersController::SetWidgetServices(Ref<const ILocalizationProvider> localizationProvider,
                                             Ref<const SpritesContainer> spritesContainer) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
}

void CharactersController::SpawnHealthBar(CharacterBase& character) const {
  const Ref<UnderfootWidget>& ring = character.GetTargetWidgets().OwnUnderfootWidget;
  if (!ring) return;
  const CharacterUIMap& map = *character.GetLayoutController()->GetCharacterUIMap();
  if (const HealthBar* bar = map.TryGetHealthBarPrefab(character.GetCharacterData()->CharacterType))
    instantiate(*bar, &ring->object()).Initialize(character, _localizationProvider);
}

void CharactersController::SpawnAmmoWidget(Hero& hero) const {
  const AbilityDataPtr& weapon = hero.GetAbilitiesController()->GetPlayerMainAbility();
  const LayoutController& layout = *hero.GetLayoutController();
  const Ref<AmmoWidget>& widget = layout.GetCharacterUIMap()->GetHeroAmmoWidgetPrefab();
  if (!weapon || weapon->Cooldown <= 0 || !widget || !hero.GetShootingBehaviour()) return;
  instantiate(*widget, &layout.GetCommonRoomContainer()->GetAmmoContainer()->object())
      .Initialize(_localizationProvider, *hero.GetShootingBehaviour());
}

void CharactersController::SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario) {
  _currentWeatherScenario = std::move(weatherScenario);
  for (const Ref<CharacterBase>& character : _allCharacters)
    if (character && character->GetCharacterVisual())
      character->GetCharacterVisual()->SetCharacterRimLightIntensity(_currentWeatherScenario.get());
}

}  // namespace Tessarin
