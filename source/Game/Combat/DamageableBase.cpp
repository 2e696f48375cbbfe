/*
 * Turns changes of health into kill events. While the component is enabled, HandleHealthChanged()
 * listens to its own OnHealthChanged: a health of 0 sends the event, and any other health rearms
 * it, so that a revived character can be killed again. Unless the target stays valid,
 * SendKillEvent() makes it invalid before OnKilled is raised.
 */
#include "Game/Combat/DamageableBase.h"

#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/FactionUtils.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::DamageableBase, engine::Component, Tessarin::DamageableBaseFields>;

namespace Tessarin {

std::span<const Faction> DamageableBase::GetEnemyFactions() const {
  _enemyFactions.clear();
  FactionUtils::FillEnemyFactions(GetFaction(), _enemyFactions);
  return _enemyFactions;
}

std::span<const Faction> DamageableBase::GetAlliedFactions() const {
  _alliedFactions.clear();
  FactionUtils::FillAlliedFactions(GetFaction(), _alliedFactions);
  return _alliedFactions;
}

void DamageableBase::SetIsActive(bool isActive) {
  _isActive = isActive;
  if (isActive) SetModelVisibility(_defaultModelVisibility);
  OnActivityUpdated(isActive);
}

bool DamageableBase::IsAlive() const { return IsActive() && GetHealth() > 0 && object().active(); }

float DamageableBase::GetHealthRatio() const {
  const float maxHealth = GetMaxHealth();
  return maxHealth > 0 ? GetHealth() / maxHealth : 0;
}

void DamageableBase::SetModelVisibility(ModelVisibility visibility) {
  _modelVisibility = visibility;
  OnModelVisibilityUpdated(*this, visibility);
}

void DamageableBase::SendKillEvent(const ActionModeCharacterData* attackerData) {
  // Set before the listeners run, so that a nested call returns here and IsKillEventSent() is
  // already true for them.
  if (std::exchange(_isKillEventSent, true)) return;
  if (Target* target = object().find<Target>()) {
    TellTargetersOfKill(*target, attackerData);
    if (!StaysValidTargetWhenKilled()) {
      target->SetIsValid(false);
      if (CriticalArea* area = target->GetCriticalArea().get()) area->SetIsValid(false);
    }
  }
  OnKilled(*this);
}

void DamageableBase::HandleHealthChanged(const HealthChangeEventData& healthChange) {
  // The exact comparison relies on health that stops at 0, as EffectsController::SettleHealth()
  // ensures by limiting the damage to the health that is left.
  if (GetHealth() == 0)
    SendKillEvent(healthChange.EffectResult.SourceCharacterData.get());
  else
    _isKillEventSent = false;
}

void DamageableBase::validate() {
  if (!_rigidbody) _rigidbody = object().find<Body>();
}

void DamageableBase::onCreated() { _modelVisibility = _defaultModelVisibility; }

void DamageableBase::onEnabled() { OnHealthChanged.add(this, &DamageableBase::HandleHealthChanged); }

void DamageableBase::onDisabled() { OnHealthChanged.remove(this, &DamageableBase::HandleHealthChanged); }

void DamageableBase::onDestroyed() {
  // Has to come before the events are emptied, or the listeners would miss the death. It does
  // nothing if the kill was already sent.
  SendKillEvent(nullptr);
  OnKilled = {};
  OnActivityUpdated = {};
  OnModelVisibilityUpdated = {};
}

}  // namespace Tessarin
