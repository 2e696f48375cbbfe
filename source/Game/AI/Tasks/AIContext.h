#pragma once
#include "engine/trees/SharedValue.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class Hero;

// What the tasks of all characters know of the mission. Its characters controller makes one and publishes it.
struct AIContext {
  Ref<engine::Camera> Camera;
  Ref<Tessarin::Hero> Hero;
};

// A task's field of this type is bound with "=AIContext".
using SharedAIContext = SharedValue<std::shared_ptr<AIContext>>;

// The variables that every tree can use, by these names.
namespace TreeGlobals {
extern const GlobalTreeVariable<std::shared_ptr<Tessarin::AIContext>> AIContext;
extern const GlobalTreeVariable<Ref<SceneObject>> HeroGameObject;
}  // namespace TreeGlobals

}  // namespace Tessarin
