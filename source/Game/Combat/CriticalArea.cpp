/*
 * Hands the role of the valid target back and forth between a character and its critical area.
 * Initialize() links the two and listens for the character's death; SetIsActive() then switches
 * target, collider and object together, and onUpdate() keeps the anchor level with the character.
 */
#include "Game/Combat/CriticalArea.h"

#include "Game/Combat/DamageableBase.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::CriticalArea, Tessarin::Target, Tessarin::CriticalAreaFields>;

namespace Tessarin {

void CriticalArea::Initialize(Target& parentTarget, DamageableBase& damageable) {
  _parentTarget = &parentTarget;
  _damageable = &damageable;
  // Removed first, so that a repeated call does not register the handler twice.
  damageable.OnKilled.remove(this, &CriticalArea::HandleKilled);
  damageable.OnKilled.add(this, &CriticalArea::HandleKilled);
}

void CriticalArea::SetIsActive(bool isActive) {
  const bool isKilled = _damageable && _damageable->IsKillEventSent();
  isActive = _isAlwaysActive || (isActive && !isKilled);

  SetIsValid(isActive);
  // Switching the area off gives the role of the target back to the character, unless that is dead.
  if (!_isAlwaysActive && _parentTarget)
    _parentTarget->SetIsValid(!isActive && (!isKilled || _damageable->StaysValidTargetWhenKilled()));
  _currentUnderfootAnchor = isActive ? _underfootAnchor : nullptr;
  if (_collider) _collider->setEnabled(isActive);
  object().setActive(isActive);
}

void CriticalArea::validate() {
  if (!_collider) _collider = object().find<Collider>();
}

void CriticalArea::onUpdate() {
  if (!_currentUnderfootAnchor || !_underfootAnchor || !_parentTarget) return;
  const float groundHeight = _parentTarget->transform().position().y;
  _currentUnderfootAnchor->setPosition(MathUtils::WithY(_underfootAnchor->position(), groundHeight));
}

void CriticalArea::HandleKilled(DamageableBase&) {
  // Has to come first, since SetIsActive() keeps an area with this flag on, whatever it is asked.
  _isAlwaysActive = false;
  SetIsActive(false);
}

}  // namespace Tessarin
