#pragma once
#include "engine/tasks/Task.h"

namespace Tessarin::MemoryUtils {

// Releases all unused assets, and returns their memory to the system. For use between large scenes.
Task<> UnloadUnusedAssetsFullyAsync();

}  // namespace Tessarin::MemoryUtils
