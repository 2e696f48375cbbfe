#pragma once

namespace engine {

// The program's heap, in bytes.
struct MemoryUse {
  std::int64_t reserved = 0;   // Memory obtained from the system.
  std::int64_t allocated = 0;  // The part of the reserved memory that is in use.
};
MemoryUse readMemoryUse();

void returnFreeMemory();  // Gives unused memory back to the system.

}  // namespace engine
