#pragma once
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

class ActionModeDataLoader;

// Knows which abilities of a character are ready and which are cooling down. It fires none: the ability
// behaviour does, and then calls SetAbilityOnCooldown. The character calls Update in every frame.
class AbilitiesController : public Tracked {
 public:
  struct AbilityOnCooldown {
    float TimeRemaining = 0;  // Seconds.
    AbilityDataPtr Ability;
  };

  AbilitiesController(CharacterDataPtr characterData, std::shared_ptr<const ActionModeDataLoader> loader);

  Event<const AbilityDataPtr&> OnAbilityCooldownFinished;

  void AddAbility(std::string_view id);  // An unknown one is logged and skipped.
  void AddAbility(AbilityDataPtr ability);

  // Null unless the character is a hero who has one.
  const AbilityDataPtr& GetPlayerMainAbility() const;
  const AbilityDataPtr& GetPlayerActiveAbility() const;
  const AbilityDataPtr& GetMeleeAbility() const;

  // ---- Ready abilities
  bool IsAnyActiveAbilityReady() const { return !_readyActiveAbilities.empty(); }
  bool IsMainAbilityReady() const;
  bool IsAbilityReady(std::string_view id) const;                  // True for all that aren't cooling down.
  AbilityDataPtr GetActiveAbilityById(std::string_view id) const;  // Null while it is cooling down.
  // Null when the character never had one with this trigger. Using an ability changes the list: walk a copy.
  const std::vector<AbilityDataPtr>* TryGetPassiveAbilitiesByTrigger(AbilityTrigger trigger) const;

  // Appends the ready active abilities whose type lies inside the mask, and returns whether there were any. With
  // a distance, only those that reach so far count.
  bool TryFillWithReadyAbilities(AbilityType mask, std::vector<AbilityDataPtr>& readyAbilities,
                                 std::optional<float> distanceToTarget, bool requiresAbilityTree) const;
  // Null when none has a weight.
  static AbilityDataPtr TryGetRandomAbilityByWeight(std::span<const AbilityDataPtr> abilities);

  // ---- Cooldowns
  std::span<const AbilityOnCooldown> GetAbilitiesOnCooldown() const { return _abilitiesOnCooldown; }
  float GetAbilityCooldown(std::string_view id) const;       // The seconds that are left.
  void SetAbilityOnCooldown(const AbilityDataPtr& ability);  // One without a cooldown stays ready.
  void ResetAbilityOnCooldown(AbilityDataPtr ability);       // It becomes the last of the ready ones.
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
