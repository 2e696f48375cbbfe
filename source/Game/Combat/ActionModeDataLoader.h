#pragma once
#include "Game/Combat/ActionModeCompanionData.h"
#include "Game/Combat/CombatTypes.h"
#include "Game/Combat/MissionFacts.h"
#include "engine/reflection/Map.h"

namespace DataModels {
struct Ability;
struct Character;
struct Effect;
struct EffectList;
struct GameContent;
struct Projectile;
}  // namespace DataModels

namespace Tessarin {

class AbilitiesController;
class CharacterBase;
class EffectsController;
class IPlayerState;
struct ActionModeCharacterLoadingParameters;
struct Databases;

// Creates the data for a fight from the content. Each mission has one loader, which must be owned by a
// std::shared_ptr. Every call creates new objects, which point into the content and the databases: both must
// outlive the mission.
//
// A list of effects or abilities that is missing or contains itself is logged and skipped. Unknown characters
// throw NotFoundError, and unknown names of types, triggers, formations or attributes throw FormatError.
// Without character data, everything counts as unlocked, and formulas are evaluated at 0.
class ActionModeDataLoader : public std::enable_shared_from_this<ActionModeDataLoader> {
 public:
  struct LoadedCharacter {
    CharacterDataPtr Data;
    std::shared_ptr<Tessarin::EffectsController> EffectsController;
    std::shared_ptr<Tessarin::AbilitiesController> AbilitiesController;
  };

  // Throws ArgumentError if two lists of the content contain an effect or ability with the same key. Without
  // a player, masteries are unlocked and at level 0.
  ActionModeDataLoader(const GameContent& gameContent, const Databases& databases,
                       std::optional<MissionFacts> mission = {},
                       std::shared_ptr<const IPlayerState> player = {});

  const GameContent& GetGameContent() const { return _gameContent; }
  const Databases& GetDatabases() const { return _databases; }
  const MissionFacts* GetMission() const { return _mission ? &*_mission : nullptr; }

  // The data already includes the character's innate effects, from its mastery or the mission's difficulty.
  LoadedCharacter LoadCharacterData(Ref<CharacterBase> character,
                                    const ActionModeCharacterLoadingParameters& loadingParameters) const;

  AbilityDataPtr LoadAbility(std::string_view abilityId) const;  // Returns null if it doesn't exist.
  AbilityDataPtr LoadAbility(const Ability& ability, ActionModeCharacterData* characterData) const;
  // A progressive value depends on the scaling value if there is one, otherwise on the player's mastery or on
  // the character.
  EffectDataPtr LoadEffect(ActionModeCharacterData* characterData, const Effect& effect,
                           std::optional<std::int32_t> overrideScalingValue = {},
                           std::string_view mastery = {}) const;
  ProjectileDataPtr LoadProjectile(const Projectile& projectile,
                                   ActionModeCharacterData* characterData) const;
  std::optional<ActionModeCompanionData> LoadCompanionData(std::string_view companionId) const;

  // Called when a character is loaded. Call it again when all effects of a character have been removed.
  void ApplyInnateEffects(ActionModeCharacterData& characterData, EffectsController& effectsController) const;
  void ApplyEffectsArrayId(std::string_view effectsArrayId, EffectsController& effectsController,
                           ActionModeCharacterData* characterData) const;
  void ApplyMasteryEffects(EffectsController& effectsController,
                           ActionModeCharacterData& characterData) const;

  const EffectList* TryGetEffectList(std::string_view effectListId) const;
  const Effect* TryGetEffect(std::string_view effectId) const;

 private:
  void AddAbilities(const Character& definition, ActionModeCharacterData& characterData,
                    AbilitiesController& abilitiesController) const;
  bool IsMeantFor(const Ability& ability, const ActionModeCharacterData& characterData) const;

  const GameContent& _gameContent;
  const Databases& _databases;
  std::optional<MissionFacts> _mission;
  std::shared_ptr<const IPlayerState> _player;
  Map<const Effect*> _effects;  // The effects of all lists, by their keys.
  Map<const Ability*> _abilities;
};

namespace EffectExtensions {
bool IsHealing(const Effect& effect);  // Returns whether it heals by a whole number above 0.
}

}  // namespace Tessarin
