#pragma once
#include "engine/trees/SharedValue.h"
#include "engine/trees/TreeTask.h"

// Base classes of the tasks that act on another object, or check it.
namespace Tessarin {

class AICharacter;
class CriticalArea;

struct TaskTargetFields {
  SharedObject Target;  // A character, or another object with a Target component.
};

class ActionWithTarget : public ActionTask, public TaskTargetFields {
 public:
  // Returns false without an object, or if it has no valid Target component.
  bool IsTargetedCharacterValid() const;
  // Returns the critical area that is on the target itself, or null if nothing receives its hits.
  CriticalArea* TryGetCriticalAreaInTarget() const;
};

class ConditionalWithTarget : public ConditionalTask, public TaskTargetFields {
 public:
  // Like the action's function, but also returns false while the character itself has no target.
  bool IsTargetedCharacterValid() const;

 protected:
  void onAwake() override;

  Ref<AICharacter> _aiCharacter;
};

}  // namespace Tessarin
