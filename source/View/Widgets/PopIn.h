#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Lets the objects appear one after the other, in game time. If a layout arranges them, use a grid: a row
// would move while its children grow.
void PopInOneByOne(std::span<SceneObject* const> objects);

}  // namespace Tessarin
