#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Tessarin {

struct TransformConstraintFields {
  Ref<Transform> Target;  // Set to null when the component is disabled.
  bool LockPosition = false;
  bool LockRotation = false;
  bool LookAtTarget = false;
};

// Lets an effect follow a joint without being its child.
class TransformConstraint : public Component, public TransformConstraintFields {
 protected:
  void onUpdate() override;
  void onDisabled() override { Target = nullptr; }
};

}  // namespace Tessarin
