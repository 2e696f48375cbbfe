#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Abilities.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

struct Databases;

// Creates abilities, effects and projectiles for one call of the ActionModeDataLoader. If there is a
// character, only what it has unlocked is included.
class FightDataFactory {
 public:
  FightDataFactory(const GameContent& gameContent, const Databases& databases,
                   ActionModeCharacterData* character)
      : _gameContent(gameContent), _databases(databases), _character(character) {}

  AbilityDataPtr MakeAbility(const Ability& definition);
  // Without a scaling value, a progressive effect depends on the character.
  EffectDataPtr MakeEffect(const Effect& definition, std::optional<std::int32_t> scalingValue = {});
  ProjectileDataPtr MakeProjectile(const Projectile& definition);

  std::vector<EffectDataPtr> MakeEffects(const Text& listId);
  std::vector<ProjectileDataPtr> MakeProjectiles(const Text& listId);

 private:
  template <class Definitions, class Visit>
  void ForEachUnlocked(const Definitions& definitions, const Text& listId, Visit visit);
  void SetValues(ActionModeEffectData& effect, const Effect& definition,
                 std::optional<std::int32_t> scalingValue);
  float GetAmount(const Effect& definition, std::optional<std::int32_t> scalingValue) const;

  const GameContent& _gameContent;
  const Databases& _databases;
  ActionModeCharacterData* _character;
  // The lists that are being loaded, to detect one that contains itself.
  std::vector<const void*> _openLists;
};

}  // namespace Tessarin
