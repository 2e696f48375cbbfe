/*
 * Applies the rules for changing a character's values during a fight. Setters limit the new value
 * and, except for health, tell listeners about real changes. Health and invincibility are linked
 * through the invincibility counter, and conditional attributes are kept in one list per name.
 */
#include "Game/Combat/ActionModeCharacterData.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/Combat/ActionModeEffectData.h"
#include "Utilities/Scene/MathUtils.h"

namespace Tessarin {
namespace {

// Several effects can hold the same state, so only the first and the last matter to listeners: 1
// to 2 is silent, 2 to 0 passes false. The counter is written first, so that listeners read the
// new state.
void SetStateCounter(int& counter, int count, const Event<bool>& onStateChanged) {
  const bool wasInState = counter > 0;
  counter = std::max(count, 0);
  if (wasInState != (counter > 0)) onStateChanged(!wasInState);
}

std::optional<ConditionalAttribute::Name> GetConditionalAttributeName(const ActionModeEffectData& effect) {
  if (effect.Mode != EffectMode::ModifyAttribute ||
      !IsContainedInConditionalAttributeName(effect.AffectedAttribute))
    return std::nullopt;
  return static_cast<ConditionalAttribute::Name>(effect.AffectedAttribute);
}

std::size_t GetListIndex(ConditionalAttribute::Name name) {
  // AttackerDamageRatio has to be the lowest of the names, because its list has index 0 and the
  // others follow by their distance from it.
  return static_cast<std::size_t>(name) -
         static_cast<std::size_t>(ConditionalAttribute::Name::AttackerDamageRatio);
}

}  // namespace

float ActionModeCharacterData::GetHealthRegen() const {
  // For example, a value of 2 and a ratio of 0.01 with a maximum health of 500 give 7 per second
  // before the limits apply.
  return MathUtils::Clamp(HealthRegenFromValue + HealthRegenFromMaxHPRatio * GetMaxHealth(), MinHealthRegen,
                          MaxHealthRegen);
}

void ActionModeCharacterData::SetCurrentHealth(float health) {
  if (health < _currentHealth && IsInvincible()) return;

  const auto floor = static_cast<float>(LowestReachableHealth);
  // With a limit of 10 and a health of 30, setting 4 adds one to the counter and stores 10.
  // Setting 2 then returns at the top, and setting 25 takes the one away again. Listeners to the
  // counter still see the old health, which is stored last.
  if (health < floor) {
    SetIsInvincibleCounter(_isInvincibleCounter + 1);
    health = floor;
  } else if (health > _currentHealth && _currentHealth == floor) {
    SetIsInvincibleCounter(_isInvincibleCounter - 1);
  }
  _currentHealth = MathUtils::Clamp(health, 0, GetMaxHealth());
}

void ActionModeCharacterData::SetCurrentAbilityPoints(float points) {
  points = MathUtils::Clamp(points, 0, static_cast<float>(ActionModeGameConstants::GetMaxAbilityPoints()));
  if (std::exchange(_currentAbilityPoints, points) != points) OnAPChanged(points);
}

void ActionModeCharacterData::SetEndurance(float endurance) {
  if (_hasInfiniteEnduranceCounter > 0) return;
  // Compares the limited value: going from 100 to 130 with a maximum of 100 raises no event.
  const float before = std::exchange(_endurance, MathUtils::Clamp(endurance, 0, _maxEndurance));
  if (before != _endurance) OnEnduranceChanged(before, _endurance);
}

void ActionModeCharacterData::SetMaxEndurance(float maxEndurance) {
  if (std::exchange(_maxEndurance, maxEndurance) != maxEndurance) OnEnduranceChanged(_endurance, _endurance);
}

void ActionModeCharacterData::SetIsStunnedCounter(int count) {
  SetStateCounter(_isStunnedCounter, count, OnIsStunnedChanged);
}

void ActionModeCharacterData::SetIsFearedCounter(int count) {
  SetStateCounter(_isFearedCounter, count, OnIsFearedChanged);
}

void ActionModeCharacterData::SetIsInvincibleCounter(int count) {
  SetStateCounter(_isInvincibleCounter, count, OnIsInvincibleChanged);
}

void ActionModeCharacterData::SetIsCriticallyHitCounter(int count) {
  SetStateCounter(_isCriticallyHitCounter, count, OnIsCriticallyHitChanged);
}

bool ActionModeCharacterData::AddConditionalAttribute(const EffectDataPtr& effect) {
  const auto name = GetConditionalAttributeName(*effect);
  if (!name) return false;
  auto& attributes = _conditionalAttributes[GetListIndex(*name)];
  // The pointer identifies the effect, so two effects with equal values both count.
  if (std::ranges::count(attributes, effect, &ConditionalAttribute::Effect) > 0) return false;
  attributes.push_back({*name, effect->Conditions, effect->Value, effect});
  return true;
}

bool ActionModeCharacterData::RemoveConditionalAttribute(const EffectDataPtr& effect) {
  const auto name = GetConditionalAttributeName(*effect);
  return name && std::erase_if(_conditionalAttributes[GetListIndex(*name)],
                               [&](const ConditionalAttribute& each) { return each.Effect == effect; }) > 0;
}

std::span<const ConditionalAttribute> ActionModeCharacterData::TryGetConditionalAttributes(
    ConditionalAttribute::Name name) const {
  return _conditionalAttributes.at(GetListIndex(name));
}

}  // namespace Tessarin
