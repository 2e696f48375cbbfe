#pragma once
#include "GameData/Common.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

// What the formula makes of a level, a rank or another scaling value; an unknown type gives 0. The same input
// gives the same float on every run. Infinity and NaN may come out.
//
//   Linear        p1·x + p2
//   Exponential   p1·p2^(p3·x + p4) + p5
//   Polynomial    p1·(x − p2)^p3 + p4·(x − p5)^p6 + p7
//   Sigmoid       p1 / (1 + e^(−p2·(x − p3))) − p4
//   Floor, Ceil   p1·floor(p2·x + p3) + p4, likewise with ceil
//
// Types such as "Linear10" give the next multiple of ten towards 0.
float Evaluate(const Formula& formula, float value);

// How much higher screens pretend a scaling value to be, by its name, to show what the next level would give.
using FormulaOffsets = Map<std::int32_t>;
// 0 without offsets, or without one for that scaling value.
inline std::int32_t GetOffset(const FormulaOffsets* offsets, std::string_view scalingType) {
  const std::int32_t* offset = offsets ? offsets->find(scalingType) : nullptr;
  return offset ? *offset : 0;
}

}  // namespace Tessarin
