#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Lets the objects pop up one after the other, over game time. A layout that arranges them should be a grid, because
// a row moves while its children grow.
void PopInOneByOne(std::span<SceneObject* const> objects);

}  // namespace Tessarin
