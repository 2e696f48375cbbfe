#include <cstdlib>

#include "engine/time/DateTime.h"

// Whatever a text is read as must survive being written and read again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const auto date = engine::DateTime::parseIso({reinterpret_cast<const char*>(data), size});
  if (!date) return 0;
  const auto again = engine::DateTime::parseIso(date->toIso());
  if (!again || *again != *date || again->kind() != date->kind()) std::abort();
  return 0;
}
