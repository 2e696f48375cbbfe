/*
 * Keeps what searches and AI need to know about one possible target: whether it is valid, and
 * which behaviours have it as their target. The search functions look it up on the object of a
 * body and skip that body while the flag is false. validate fills in references that were left
 * empty, Initialize then links the critical area to its damageable and leaves it off, and
 * disabling the target switches it off again.
 */
#include "Game/Combat/Target.h"

#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/CriticalArea.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::Target, engine::Component, Tessarin::TargetFields>;
template struct reflect::Class<Tessarin::DefaultDamageArea, engine::Component>;
template struct reflect::Class<Tessarin::SubstituteDamageArea, engine::Component>;

namespace Tessarin {

void Target::Initialize(float baseThreat, DamageableBase& damageable) {
  _baseThreat = baseThreat;
  if (!_criticalArea) return;
  _criticalArea->Initialize(*this, damageable);
  _criticalArea->SetIsActive(false);
}

void Target::SetIsValid(bool isValid) {
  // The new value is stored before the event is raised, so a listener that calls IsValid already
  // sees it. Setting the same value again raises nothing.
  if (std::exchange(_isValid, isValid) != isValid) OnValidityChanged(isValid);
}

Vec3 Target::GetWorldCenterOfMass() const {
  return _rigidbody ? _rigidbody->centerOfMass() : transform().position();
}

bool Target::IsCriticalAreaValid() const { return _criticalArea && _criticalArea->IsValid(); }

void Target::SetSubstitueDamageAreaEnabled(bool isEnabled, bool isDefaultDamageAreaEnabled) {
  if (!_substituteDamageArea || !_defaultDamageArea) return;
  _substituteDamageArea->object().setActive(isEnabled);
  _defaultDamageArea->object().setActive(isDefaultDamageAreaEnabled);
}

void Target::AddTargeter(TargetingBehaviour& targeter) {
  if (!targeter.activeAndEnabled()) return;
  // A targeter that is already listed keeps its place, so GetTargeters stays ordered by age.
  if (std::ranges::count(_targeters, &targeter, &Ref<TargetingBehaviour>::get) == 0)
    _targeters.emplace_back(&targeter);
  OnTargeterAdded(targeter);
}

void Target::RemoveTargeter(TargetingBehaviour& targeter) {
  // References that have become null are dropped too, as they would otherwise keep IsTargeted
  // true.
  std::erase_if(_targeters,
                [&](const Ref<TargetingBehaviour>& each) { return !each || each.get() == &targeter; });
  OnTargeterRemoved(targeter);
}

void Target::validate() {
  if (!_rigidbody) _rigidbody = object().find<Body>();
  if (!_criticalArea) _criticalArea = object().findBelow<CriticalArea>(Search::All);
  if (!_defaultDamageArea) _defaultDamageArea = object().findBelow<DefaultDamageArea>(Search::All);
  if (!_substituteDamageArea) _substituteDamageArea = object().findBelow<SubstituteDamageArea>(Search::All);
}

void Target::onEnabled() {
  if (!_rigidbody) _rigidbody = object().find<Body>();
  if (_rigidbody) _rigidbody->kinematic = true;
}

void Target::onDisabled() {
  if (_criticalArea && _criticalArea->GetDamageable()) _criticalArea->SetIsActive(false);
}

}  // namespace Tessarin
