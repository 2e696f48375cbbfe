/*
 * Moves a character's abilities between ready lists and a cooldown list. AddAbility() makes an
 * ability ready, SetAbilityOnCooldown() takes it out and records the time left, and Update()
 * counts that down until ResetAbilityOnCooldown() puts it back and raises the event. Active
 * abilities share one list, while passive ones have a list for each trigger. The queries read
 * these lists, so their answers change with each ability used.
 */
#include "Game/Combat/AbilitiesController.h"

#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "engine/maths/Random.h"

namespace Tessarin {

AbilitiesController::AbilitiesController(CharacterDataPtr characterData,
                                         std::shared_ptr<const ActionModeDataLoader> loader)
    : _characterData(std::move(characterData)), _loader(std::move(loader)) {}

void AbilitiesController::AddAbility(std::string_view id) {
  if (AbilityDataPtr ability = _loader->LoadAbility(id)) AddAbility(std::move(ability));
}

void AbilitiesController::AddAbility(AbilityDataPtr ability) {
  // The trigger has to be read before the pointer is moved away.
  std::vector<AbilityDataPtr>& ready = GetReadyList(ability->Trigger);
  ready.push_back(std::move(ability));
}

const AbilityDataPtr& AbilitiesController::GetPlayerMainAbility() const {
  return _characterData->HeroMainAbility;
}

const AbilityDataPtr& AbilitiesController::GetPlayerActiveAbility() const {
  return _characterData->HeroActiveAbility;
}

const AbilityDataPtr& AbilitiesController::GetMeleeAbility() const { return _characterData->MeleeAbility; }

bool AbilitiesController::IsMainAbilityReady() const {
  return std::ranges::count(_readyActiveAbilities, GetPlayerMainAbility()) > 0;
}

bool AbilitiesController::IsAbilityReady(std::string_view id) const { return !FindCooldown(id); }

AbilityDataPtr AbilitiesController::GetActiveAbilityById(std::string_view id) const {
  for (const AbilityDataPtr& ability : _readyActiveAbilities)
    if (ability->Id == id) return ability;
  return nullptr;
}

const std::vector<AbilityDataPtr>* AbilitiesController::TryGetPassiveAbilitiesByTrigger(
    AbilityTrigger trigger) const {
  const auto found = _readyPassiveAbilities.find(trigger);
  return found == _readyPassiveAbilities.end() ? nullptr : &found->second;
}

bool AbilitiesController::TryFillWithReadyAbilities(AbilityType mask,
                                                    std::vector<AbilityDataPtr>& readyAbilities,
                                                    std::optional<float> distanceToTarget,
                                                    bool requiresAbilityTree) const {
  // The caller's list may already hold abilities, so only its growth counts as a find.
  const std::size_t sizeBefore = readyAbilities.size();
  for (const AbilityDataPtr& ability : _readyActiveAbilities) {
    // Both limits are inclusive: with a range of 2 to 8, a distance of 8 passes and 8.1 fails.
    const bool isInRange = !distanceToTarget || (ability->MinimumAttackRange <= *distanceToTarget &&
                                                 *distanceToTarget <= ability->MaximumAttackRange);
    if (isInRange && IsInside(ability->Type, mask) && (!requiresAbilityTree || ability->BehaviorTree))
      readyAbilities.push_back(ability);
  }
  return readyAbilities.size() > sizeBefore;
}

AbilityDataPtr AbilitiesController::TryGetRandomAbilityByWeight(std::span<const AbilityDataPtr> abilities) {
  std::int32_t totalWeight = 0;
  for (const AbilityDataPtr& ability : abilities) totalWeight += ability->AIWeight;

  // Each ability owns a stretch of the roll as wide as its weight. With weights 3, 0 and 2, a roll
  // of 3 fails the first test, drops to 0, fails 0 < 0 and picks the third. Without negative
  // weights, an ability of weight 0 is thus never picked.
  std::int32_t roll = Random::global().intIn(0, totalWeight);
  for (const AbilityDataPtr& ability : abilities) {
    if (roll < ability->AIWeight) return ability;
    roll -= ability->AIWeight;
  }
  return nullptr;
}

float AbilitiesController::GetAbilityCooldown(std::string_view id) const {
  const AbilityOnCooldown* cooldown = FindCooldown(id);
  return cooldown ? cooldown->TimeRemaining : 0;
}

void AbilitiesController::SetAbilityOnCooldown(const AbilityDataPtr& ability) {
  if (ability->Cooldown < epsilon) return;
  std::vector<AbilityDataPtr>& ready = GetReadyList(ability->Trigger);
  const auto found = std::ranges::find(ready, ability);
  if (found == ready.end()) return;
  // Has to come before the erasure: the parameter may refer to the element of the ready list
  // itself, which erase() overwrites or destroys.
  _abilitiesOnCooldown.push_back({ability->Cooldown, ability});
  ready.erase(found);
}

// Takes the pointer by value, because the caller may pass the one inside the cooldown entry that
// is erased here. The event comes last, so that listeners find the ability ready.
void AbilitiesController::ResetAbilityOnCooldown(AbilityDataPtr ability) {
  std::erase_if(_abilitiesOnCooldown, [&](const AbilityOnCooldown& each) { return each.Ability == ability; });
  if (std::ranges::count(GetReadyList(ability->Trigger), ability) == 0) AddAbility(ability);
  OnAbilityCooldownFinished(ability);
}

void AbilitiesController::ResetAllAbilityCooldowns() {
  for (AbilityOnCooldown& cooldown : _abilitiesOnCooldown) cooldown.TimeRemaining = 0;
  ResetExpiredCooldowns();
}

void AbilitiesController::Update(float deltaTime) {
  // All times are reduced before any event is raised, since listeners may change this list and
  // would break the loop.
  for (AbilityOnCooldown& cooldown : _abilitiesOnCooldown) cooldown.TimeRemaining -= deltaTime;
  ResetExpiredCooldowns();
}

std::vector<AbilityDataPtr>& AbilitiesController::GetReadyList(AbilityTrigger trigger) {
  // For a passive trigger without a list, this creates an empty one. Lists in the map stay in
  // place when other triggers are added, so the reference remains valid.
  return trigger == AbilityTrigger::Active ? _readyActiveAbilities : _readyPassiveAbilities[trigger];
}

const AbilitiesController::AbilityOnCooldown* AbilitiesController::FindCooldown(std::string_view id) const {
  for (const AbilityOnCooldown& cooldown : _abilitiesOnCooldown)
    if (cooldown.Ability->Id == id) return &cooldown;
  return nullptr;
}

// Restarts the search after each cooldown, because a listener may have started or ended others.
void AbilitiesController::ResetExpiredCooldowns() {
  const auto isOver = [](const AbilityOnCooldown& cooldown) { return cooldown.TimeRemaining <= 0; };
  while (true) {
    const auto expired = std::ranges::find_if(_abilitiesOnCooldown, isOver);
    if (expired == _abilitiesOnCooldown.end()) return;
    ResetAbilityOnCooldown(expired->Ability);
  }
}

}  // namespace Tessarin
