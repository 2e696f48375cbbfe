#include "Game/Missions/CharactersController.h"

#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeDataLoader.h"

namespace Tessarin {

CharactersController::CharactersController(
    std::shared_ptr<const ActionModeDataLoader> actionModeDataLoader,
    std::shared_ptr<AssetReferencePoolsController> assetReferencePoolsController)
    : _actionModeDataLoader(std::move(actionModeDataLoader)),
      _assetReferencePoolsController(std::move(assetReferencePoolsController)) {}

const Databases& CharactersController::GetDatabases() const { return _actionModeDataLoader->GetDatabases(); }

void CharactersController::AddCharacter(CharacterBase& character) {
  _allCharacters.emplace_back(&character);
  if (auto* hero = dynamic_cast<Hero*>(&character)) _hero = hero;
}

void CharactersController::RemoveCharacter(CharacterBase& character) {
  std::erase(_allCharacters, &character);
  if (_hero.get() == &character) _hero = nullptr;
}

}  // namespace Tessarin
