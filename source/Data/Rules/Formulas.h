#pragma once
#include "GameData/Common.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

// Returns the result of a formula for a level, a rank or another scaling value; 0 for an unknown type. The
// same input gives the same float in every run. The result may be infinite or NaN.
//
//   Linear        p1·x + p2
//   Exponential   p1·p2^(p3·x + p4) + p5
//   Polynomial    p1·(x − p2)^p3 + p4·(x − p5)^p6 + p7
//   Sigmoid       p1 / (1 + e^(−p2·(x − p3))) − p4
//   Floor, Ceil   p1·floor(p2·x + p3) + p4, likewise with ceil
//
// Types such as "Linear10" are rounded towards 0 to a multiple of ten.
float Evaluate(const Formula& formula, float value);

// By how much screens increase scaling values, by their names, to show the effect of the next level.
using FormulaOffsets = Map<std::int32_t>;
// Returns 0 without offsets, or when there is none for this scaling value.
inline std::int32_t GetOffset(const FormulaOffsets* offsets, std::string_view scalingType) {
  const std::int32_t* offset = offsets ? offsets->find(scalingType) : nullptr;
  return offset ? *offset : 0;
}

}  // namespace Tessarin
