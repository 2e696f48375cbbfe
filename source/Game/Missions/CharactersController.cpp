#include "Game/Missions/CharactersController.h"

#include "Data/Weather/WeatherScenario.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeDataLoader.h"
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
  if (auto* hero = dynamic_cast<Hero*>(&character)) _hero = hero;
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
  // Open place: the copy's HealthBar.
  copy.object().setActive(false);
  copy.IsSetupCompleted = true;
  return copy;
}

void CharactersController::SetWeatherScenarioOnCharacters(Ref<const WeatherScenario> weatherScenario) {
  _currentWeatherScenario = std::move(weatherScenario);
  for (const Ref<CharacterBase>& character : _allCharacters)
    if (character && character->GetCharacterVisual())
      character->GetCharacterVisual()->SetCharacterRimLightIntensity(_currentWeatherScenario.get());
}

}  // namespace Tessarin
