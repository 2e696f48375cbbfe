/*
 * Unloads unused assets first, then returns the freed memory, and resumes the caller a frame
 * later.
 */
#include "Utilities/Device/MemoryUtils.h"

#include "engine/assets/AssetSystem.h"
#include "engine/device/MemoryUse.h"

namespace Tessarin {

Task<> MemoryUtils::UnloadUnusedAssetsFullyAsync() {
  co_await AssetSystem::unloadUnused();
  returnFreeMemory();
  co_await nextFrame();
}

}  // namespace Tessarin
