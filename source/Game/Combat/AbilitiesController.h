#pragma once
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

class ActionModeDataLoader;

// Keeps track of which of a character's abilities are ready or cooling down. The ability behaviour fires them
// and then calls SetAbilityOnCooldown(). The character calls Update() in each frame.
class AbilitiesController : public Tracked {
 public:
  struct AbilityOnCooldown {
    float TimeRemaining = 0;  // Seconds.
    AbilityDataPtr Ability;
  };

  AbilitiesController(CharacterDataPtr characterData, std::shared_ptr<const ActionModeDataLoader> loader);

  Event<const AbilityDataPtr&> OnAbilityCooldownFinished;

  void AddAbility(std::string_view id);  // Unknown abilities are logged and skipped.
  void AddAbility(AbilityDataPtr ability);

  // Returns null unless the character is a hero with a main ability.
  const AbilityDataPtr& GetPlayerMainAbility() const;
  const AbilityDataPtr& GetPlayerActiveAbility() const;
  const AbilityDataPtr& GetMeleeAbility() const;

  // ---- Ready abilities
  bool IsAnyActiveAbilityReady() const { return !_readyActiveAbilities.empty(); }
  bool IsMainAbilityReady() const;
  // Returns true for all abilities that aren't cooling down, even unknown ones.
  bool IsAbilityReady(std::string_view id) const;
  AbilityDataPtr GetActiveAbilityById(std::string_view id) const;  // Returns null while it is cooling down.
  // Returns null if the character never had an ability with this trigger. The list changes when abilities are
  // used: iterate over a copy.
  const std::vector<AbilityDataPtr>* TryGetPassiveAbilitiesByTrigger(AbilityTrigger trigger) const;

  // Appends the ready active abilities of the types in the mask, and returns whether there were any. With a
  // distance, only abilities that reach it are appended.
  bool TryFillWithReadyAbilities(AbilityType mask, std::vector<AbilityDataPtr>& readyAbilities,
                                 std::optional<float> distanceToTarget, bool requiresAbilityTree) const;
  // Returns null if none has a weight.
  static AbilityDataPtr TryGetRandomAbilityByWeight(std::span<const AbilityDataPtr> abilities);

  // ---- Cooldowns
  std::span<const AbilityOnCooldown> GetAbilitiesOnCooldown() const { return _abilitiesOnCooldown; }
  float GetAbilityCooldown(std::string_view id) const;       // Returns the remaining seconds.
  void SetAbilityOnCooldown(const AbilityDataPtr& ability);  // An ability without a cooldown stays ready.
  void ResetAbilityOnCooldown(AbilityDataPtr ability);       // Puts it at the end of the ready abilities.
  void ResetAllAbilityCooldowns();
  void Update(float deltaTime);

 private:
  std::vector<AbilityDataPtr>& GetReadyList(AbilityTrigger trigger);
  const AbilityOnCooldown* FindCooldown(std::string_view id) const;
  void ResetExpiredCooldowns();

  CharacterDataPtr _characterData;
  std::shared_ptr<const ActionModeDataLoader> _loader;
  std::vector<AbilityDataPtr> _readyActiveAbilities;
  std::map<AbilityTrigger, std::vector<AbilityDataPtr>> _readyPassiveAbilities;
  std::vector<AbilityOnCooldown> _abilitiesOnCooldown;
};

}  // namespace Tessarin
