/*
 * Copies the target's position and rotation on each update, as far as the flags ask for it.
 */
#include "Game/Presentation/TransformConstraint.h"

template struct reflect::Class<Tessarin::TransformConstraint, engine::Component,
                               Tessarin::TransformConstraintFields>;

namespace Tessarin {

void TransformConstraint::onUpdate() {
  if (!Target) return;
  if (LockPosition) transform().setPosition(Target->position());
  if (LockRotation) transform().setRotation(Target->rotation());
  // Comes last, so it prevails over LockRotation.
  if (LookAtTarget) transform().lookAt(Target->position());
}

}  // namespace Tessarin
