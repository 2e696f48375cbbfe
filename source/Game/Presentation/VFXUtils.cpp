/*
 * Places effects relative to a joint: put down once at its position, made its child, or detached
 * and driven by a TransformConstraint. SpawnVFX() makes a new copy and passes it to SetupVFX(),
 * which can also be called directly for an instance from elsewhere. SetupVFX() leaves the choice
 * of method to ApplyAttachment().
 */
#include "Game/Presentation/VFXUtils.h"

#include "Game/Presentation/TransformConstraint.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin::VFXUtils {
namespace {

// Sets all options, because a pooled effect may still have the constraint from its last use.
void Constrain(Transform& subject, const TransformConstraintFields& rules) {
  // Detached first, so that the movement of a former parent doesn't add to that of the constraint.
  subject.object().setParent(nullptr, Keep::World);
  auto& constraint = GameObjectExtensions::GetOrAddComponent<TransformConstraint>(subject.object());
  // The cast limits the assignment to the settings. Options that the rules leave out return to
  // their defaults.
  static_cast<TransformConstraintFields&>(constraint) = rules;
}

}  // namespace

Transform& SpawnVFX(const Transform& original, Transform* parent, FXAttachmentTypes attachmentType,
                    bool resetTransform) {
  Transform& instance = instantiate(original.object(), parent ? &parent->object() : nullptr).transform();
  SetupVFX(instance, parent, attachmentType, resetTransform);
  return instance;
}

void SetupVFX(Transform& instance, Transform* parent, FXAttachmentTypes attachmentType, bool resetTransform) {
  if (parent)
    ApplyAttachment(instance, parent, attachmentType, resetTransform);
  else if (resetTransform)
    ResetTransform(instance);
}

void ApplyAttachment(Transform& subject, Transform* target, FXAttachmentTypes attachmentType,
                     bool resetTransform) {
  if (!target) return;
  switch (attachmentType) {
    case FXAttachmentTypes::None:
      // Keeps the rotation and scale the effect has in the world. The position is copied once, so
      // the effect doesn't follow the joint later.
      subject.object().setParent(nullptr, Keep::World);
      return subject.setPosition(target->position());
    case FXAttachmentTypes::Children:
      // Keeping the world placement matters when resetTransform is false. Otherwise the local
      // values are overwritten right after.
      subject.object().setParent(&target->object(), Keep::World);
      if (resetTransform) ResetTransform(subject);
      return;
    case FXAttachmentTypes::PositionContraint:
      return Constrain(subject, {.Target = target, .LockPosition = true});
    case FXAttachmentTypes::PositionAndRotationConstraint:
      return Constrain(subject, {.Target = target, .LockPosition = true, .LockRotation = true});
    // Locks neither position nor rotation, so the effect isn't moved to the target here.
    case FXAttachmentTypes::LookAt: return Constrain(subject, {.Target = target, .LookAtTarget = true});
  }
}

// Works on local values: with a parent the effect lands on the parent's origin, without one on the
// origin of the world.
void ResetTransform(Transform& subject) {
  subject.setLocalPosition({});
  subject.setLocalRotation({});
  subject.setLocalScale({1, 1, 1});
}

void RemoveConstraint(Transform& subject) {
  if (auto* constraint = subject.object().find<TransformConstraint>()) constraint->destroy();
}

}  // namespace Tessarin::VFXUtils
