#pragma once
#include "engine/reflection/Text.h"
#include "engine/text/Collation.h"

namespace Tessarin {

// One of several authored things that RandomUtils::Pick chooses from.
template <class T>
struct Weighted {
  Text Name;  // a label, by which they are sorted
  T Value;
  std::int32_t Weight = 1;

  // Below 0 when this one comes first, above 0 when the other does.
  int CompareTo(const Weighted& other) const { return compareNames(Name, other.Name); }
};

}  // namespace Tessarin
