/*
 * Decides whether the object in a task's Target variable can be acted on. Both task bases go
 * through one helper, which looks up the component anew on each call, so a variable that changes
 * while the tree runs is followed. The conditional base also asks the character's own targeting
 * behaviour.
 */
#include "Game/AI/Tasks/TasksWithTarget.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/CriticalArea.h"

template struct reflect::Class<Tessarin::ActionWithTarget, engine::ActionTask, Tessarin::TaskTargetFields>;
template struct reflect::Class<Tessarin::ConditionalWithTarget, engine::ConditionalTask,
                               Tessarin::TaskTargetFields>;

namespace Tessarin {
namespace {

bool HoldsValidTarget(const SharedObject& variable) {
  const Target* target = variable.get() ? variable.get()->find<Target>() : nullptr;
  return target && target->IsValid();
}

}  // namespace

bool ActionWithTarget::IsTargetedCharacterValid() const { return HoldsValidTarget(Target); }

CriticalArea* ActionWithTarget::TryGetCriticalAreaInTarget() const {
  CriticalArea* area = Target.get() ? Target.get()->find<CriticalArea>() : nullptr;
  return area && area->GetDamageable() ? area : nullptr;
}

void ConditionalWithTarget::onAwake() { _aiCharacter = object().find<AICharacter>(); }

bool ConditionalWithTarget::IsTargetedCharacterValid() const {
  // The order matters little for the result, but _aiCharacter, set in onAwake, is used only once
  // the variable has passed.
  return HoldsValidTarget(Target) && _aiCharacter->GetTargetingBehaviour()->HasTarget();
}

}  // namespace Tessarin
