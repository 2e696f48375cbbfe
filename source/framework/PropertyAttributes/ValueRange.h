#pragma once
#include "engine/maths/Random.h"
#include "engine/maths/Scalar.h"

namespace Aldoran::PropertyAttributes {

template <class T>
struct BasicValueRange;
using ValueRange = BasicValueRange<float>;
using IntValueRange = BasicValueRange<std::int32_t>;

// An authored range of numbers: {"Min": 2, "Max": 5}.
template <class T>
struct BasicValueRange {
  T Min = 0;
  T Max = 100;

  static BasicValueRange Between(T min, T max) {
    if (min > max) throw ArgumentError("Minimum limit must be lower than maximum limit");
    return {min, max};
  }

  bool InRange(T value) const { return Min <= value && value <= Max; }

  // Lerp returns Min for 0 and Max for 1; InverseLerp does the reverse.
  T Lerp(float t) const {
    const float value = lerp(static_cast<float>(Min), static_cast<float>(Max), t);
    if constexpr (std::integral<T>)
      return roundToInt(value);
    else
      return value;
  }
  float InverseLerp(T value) const {
    return inverseLerp(static_cast<float>(Min), static_cast<float>(Max), static_cast<float>(value));
  }

  float RandomFloat() const {  // Includes both limits.
    return Random::global().floatIn(static_cast<float>(Min), static_cast<float>(Max));
  }
  std::int32_t RandomInt() const {  // Excludes Max.
    return Random::global().intIn(toInt(Min), toInt(Max));
  }
};

}  // namespace Aldoran::PropertyAttributes
