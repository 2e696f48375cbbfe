#include "Data/Rules/Formulas.h"

#include "engine/maths/Scalar.h"

namespace Tessarin {
namespace {

// With a factor of 0, the power isn't computed, because it may be infinite or not a number. x^1 is exact
// without computing it.
float Term(float factor, float base, float exponent) {
  if (factor == 0) return 0;
  return factor * (exponent == 1 ? base : std::pow(base, exponent));
}

float EvaluateType(std::string_view type, const Formula& f, float x) {
  if (type == "Linear") return f.param1 * x + f.param2;
  if (type == "Exponential") return f.param1 * std::pow(f.param2, f.param3 * x + f.param4) + f.param5;
  if (type == "Polynomial")
    return Term(f.param1, x - f.param2, f.param3) + Term(f.param4, x - f.param5, f.param6) + f.param7;
  if (type == "Sigmoid") return f.param1 / (1 + std::exp(-(f.param2 * (x - f.param3)))) - f.param4;
  if (type == "Floor") return f.param1 * std::floor(f.param2 * x + f.param3) + f.param4;
  if (type == "Ceil") return f.param1 * std::ceil(f.param2 * x + f.param3) + f.param4;
  return 0;
}

}  // namespace

float Evaluate(const Formula& formula, float value) {
  // Written so that NaN ends at a limit, and the upper one holds when they cross.
  if (formula.hasMinX) value = value > formula.minX ? value : formula.minX;
  if (formula.hasMaxX) value = value < formula.maxX ? value : formula.maxX;

  std::string_view type = formula.type;
  if (!type.ends_with("10")) return EvaluateType(type, formula, value);
  type.remove_suffix(2);
  const std::int32_t tens = toInt(EvaluateType(type, formula, value)) / 10;
  return static_cast<float>(tens * 10);
}

}  // namespace Tessarin
