#include "framework/PropertyAttributes/SerializedFilter.h"

#include "engine/text/Unicode.h"

namespace Aldoran::PropertyAttributes {

bool IsLower(const Text& a, const Text& b) {
  const std::string lowerA = lowerCase(a);
  const std::string lowerB = lowerCase(b);
  return lowerA == lowerB ? b < a : lowerA < lowerB;
}

}  // namespace Aldoran::PropertyAttributes
