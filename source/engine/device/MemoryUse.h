#pragma once

namespace engine {

// The program's heap, in bytes.
struct MemoryUse {
  std::int64_t reserved = 0;   // had from the system
  std::int64_t allocated = 0;  // of it, what is in use
};
MemoryUse readMemoryUse();

void returnFreeMemory();  // what is not in use, to the system

}  // namespace engine
