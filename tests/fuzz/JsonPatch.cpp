// A document on the first line, and one operation on each that follows.
#include "engine/reflection/Patch.h"
#include "engine/reflection/Records.h"
#include "engine/text/Unicode.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace engine;
  const auto lines = split({reinterpret_cast<const char*>(data), size}, "\n");
  try {
    auto document = Json::parse(lines[0]);
    for (std::size_t i = 1; i < lines.size(); ++i) {
      const auto operation = reflect::fromJson<PatchOperation>(lines[i]);
      const auto before = document.toText();
      if (before.size() > 10'000) return 0;  // copies of copies
      if (applyPatch(document, operation) && document.toText() != before) std::abort();
      if (Json::parse(document.toText()) != document) std::abort();
    }
  } catch (const FormatError&) { return 0; }
  return 0;
}
