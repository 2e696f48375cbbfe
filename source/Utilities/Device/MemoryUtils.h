#pragma once
#include "engine/tasks/Task.h"

namespace Tessarin::MemoryUtils {

// Between large scenes: lets go of all assets that nobody uses, and gives their memory back to the system.
Task<> UnloadUnusedAssetsFullyAsync();

}  // namespace Tessarin::MemoryUtils
