/*
 * Asks glibc's allocator for its totals; hblkhd, the separately mapped blocks, is added to both
 * sums because the other fields leave it out.
 */
#include "engine/device/MemoryUse.h"

#include <malloc.h>

namespace engine {

MemoryUse readMemoryUse() {
  const struct mallinfo2 heap = ::mallinfo2();
  return {.reserved = static_cast<std::int64_t>(heap.arena + heap.hblkhd),
          .allocated = static_cast<std::int64_t>(heap.uordblks + heap.hblkhd)};
}

void returnFreeMemory() { ::malloc_trim(0); }

}  // namespace engine
