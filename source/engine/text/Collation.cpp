/*
 * Compares names with ICU, using one collator for each culture, opened at its first use.
 */
#include "engine/text/Collation.h"

#include <unicode/ucol.h>

namespace engine {

namespace {

struct CloseCollator {
  void operator()(UCollator* collator) const { ucol_close(collator); }
};

// Collators are slow to open, so each stays open.
const UCollator& collator(const Culture& culture) {
  // The key is the address, so a Culture must stay in place and unchanged once it has been used
  // here.
  static std::map<const Culture*, std::unique_ptr<UCollator, CloseCollator>> collators;
  auto& found = collators[&culture];
  if (!found) {
    UErrorCode error = U_ZERO_ERROR;
    found.reset(ucol_open(std::string(culture.name).c_str(), &error));
    // After a failure the entry stays empty, so the next call tries again. A locale that ICU
    // doesn't know gives only a warning and a fallback order.
    if (U_FAILURE(error)) throw StateError(std::string("names can't be sorted: ") + u_errorName(error));
  }
  return *found;
}

}  // namespace

int compareNames(std::string_view a, std::string_view b, const Culture& culture) {
  UErrorCode error = U_ZERO_ERROR;
  // The lengths are passed because a string_view need not end with a zero.
  return ucol_strcollUTF8(&collator(culture), a.data(), static_cast<std::int32_t>(a.size()), b.data(),
                          static_cast<std::int32_t>(b.size()), &error);
}

}  // namespace engine
