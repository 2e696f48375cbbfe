/*
 * Defines the two global tree variables, each keyed by its identifier's own text.
 */
#include "Game/AI/Tasks/AIContext.h"

namespace Tessarin::TreeGlobals {

const GlobalTreeVariable<std::shared_ptr<Tessarin::AIContext>> AIContext("AIContext");
const GlobalTreeVariable<Ref<SceneObject>> HeroGameObject("HeroGameObject");

}  // namespace Tessarin::TreeGlobals
