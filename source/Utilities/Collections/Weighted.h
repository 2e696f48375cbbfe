#pragma once
#include "engine/reflection/Text.h"
#include "engine/text/Collation.h"

namespace Tessarin {

// An authored element from which RandomUtils::Pick chooses.
template <class T>
struct Weighted {
  Text Name;  // A name by which the elements are sorted.
  T Value;
  std::int32_t Weight = 1;

  // Returns a negative number when this one comes first, a positive one when the other does.
  int CompareTo(const Weighted& other) const { return compareNames(Name, other.Name); }
};

}  // namespace Tessarin
