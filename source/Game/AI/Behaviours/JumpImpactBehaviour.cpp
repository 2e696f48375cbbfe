/*
 * Keeps a single landing marker that is created from the prefab once and then moved, shown and
 * hidden as needed; without a prefab the calls have no effect.
 */
#include "Game/AI/Behaviours/JumpImpactBehaviour.h"

#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::JumpImpactBehaviour, engine::Component,
                               Tessarin::JumpImpactBehaviourFields>;

namespace Tessarin {

void JumpImpactBehaviour::onCreated() {
  if (_attackIndicatorPrefab) _attackIndicatorInstance = &instantiate(*_attackIndicatorPrefab);
  // The marker stays hidden until a landing position is known.
  HideLandingPosition();
}

void JumpImpactBehaviour::onDestroyed() {
  // The marker is an object of its own, so it has to be destroyed explicitly along with this
  // component.
  if (_attackIndicatorInstance) _attackIndicatorInstance->object().destroy();
}

void JumpImpactBehaviour::ShowLandingAtPosition(Vec3 position) {
  if (!_attackIndicatorInstance) return;
  _attackIndicatorInstance->object().setActive(true);
  _attackIndicatorInstance->transform().setPosition(position);
}

void JumpImpactBehaviour::HideLandingPosition() {
  if (_attackIndicatorInstance) _attackIndicatorInstance->object().setActive(false);
}

}  // namespace Tessarin
