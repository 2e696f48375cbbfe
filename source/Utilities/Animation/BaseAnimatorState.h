#pragma once
#include "engine/animation/StateBehaviour.h"

namespace Tessarin {

// Raises events when its animator state is entered, updated and left.
class BaseAnimatorState : public StateBehaviour {
 public:
  Event<const StateInfo&> OnAnimatorStateEnter, OnAnimatorStateUpdate, OnAnimatorStateExit;

  void onEnter(SceneObject&, const StateInfo& state, int) override { OnAnimatorStateEnter(state); }
  void onUpdate(SceneObject&, const StateInfo& state, int) override { OnAnimatorStateUpdate(state); }
  void onExit(SceneObject&, const StateInfo& state, int) override { OnAnimatorStateExit(state); }
};

}  // namespace Tessarin
