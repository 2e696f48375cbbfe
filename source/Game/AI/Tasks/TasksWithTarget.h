#pragma once
#include "engine/trees/SharedValue.h"
#include "engine/trees/TreeTask.h"

// The bases of the tasks that act on another object, or ask about it.
namespace Tessarin {

class AICharacter;
class CriticalArea;

struct TaskTargetFields {
  SharedObject Target;  // A character, or another object with a Target component.
};

class ActionWithTarget : public ActionTask, public TaskTargetFields {
 public:
  bool IsTargetedCharacterValid() const;  // False without an object, and when that has no valid Target.
  // The targeted object's own critical area, if somebody takes its hits.
  CriticalArea* TryGetCriticalAreaInTarget() const;
};

class ConditionalWithTarget : public ConditionalTask, public TaskTargetFields {
 public:
  // Like the action's, but it is also false while the character itself targets nobody.
  bool IsTargetedCharacterValid() const;

 protected:
  void onAwake() override;

  Ref<AICharacter> _aiCharacter;
};

}  // namespace Tessarin
