#pragma once
#include "engine/trees/SharedValue.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class Hero;

// Data about the mission for the tasks of all characters. The mission's characters controller creates and
// publishes it.
struct AIContext {
  Ref<engine::Camera> Camera;
  Ref<Tessarin::Hero> Hero;
};

// Bind a task's field of this type with "=AIContext".
using SharedAIContext = SharedValue<std::shared_ptr<AIContext>>;

// The names of the variables that every tree can use.
namespace TreeGlobals {
extern const GlobalTreeVariable<std::shared_ptr<Tessarin::AIContext>> AIContext;
extern const GlobalTreeVariable<Ref<SceneObject>> HeroGameObject;
}  // namespace TreeGlobals

}  // namespace Tessarin
