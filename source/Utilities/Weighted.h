#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

// One of several authored things that RandomUtils::Pick chooses from.
template <class T>
struct Weighted {
  Text Name;  // a label
  T Value;
  std::int32_t Weight = 1;
};

}  // namespace Tessarin
