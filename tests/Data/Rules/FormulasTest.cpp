/*
 * Tests the formulas behind the game's numbers: the value of each type, the limits on x, and the
 * rounding.
 */
#include "Data/Rules/Formulas.h"

#include <gtest/gtest.h>

namespace Tessarin {
namespace {

constexpr float infinity = std::numeric_limits<float>::infinity();
// NaN is not equal to itself, so the loop below has to ask for it with isnan.
constexpr float none = std::numeric_limits<float>::quiet_NaN();

Formula Make(const Text& type, std::initializer_list<float> parameters) {
  Formula made = {.type = type};
  float* next = &made.param1;
  for (const float each : parameters) *next++ = each;
  return made;
}

TEST(FormulasTest, EachTypeHasItsOwnValue) {
  struct Case {
    Text type;
    std::initializer_list<float> parameters;
    float x, value;
  };
  // A root of a negative base gives NaN, 2 * (4 - 10)^0.5, but a term with the factor 0 is left
  // out and can't spoil the sum. Type names are case-sensitive, and an unknown or null one gives
  // 0. The types ending in 10 cut down to whole tens towards zero, so -19.99 becomes -10. Values
  // too large for an integer stop at its bounds, and NaN becomes 0.
  for (const auto& [type, parameters, x, value] : {
           Case{"Linear", {2, 1}, 3, 7},
           Case{"Exponential", {3, 2, 1, 1, -4}, 2, 20},
           Case{"Polynomial", {2, 10, 2, 0, 0, 0, 0}, 4, 72},
           Case{"Polynomial", {2, 10, 1, 0, 0, 0, 0}, 4, -12},
           Case{"Polynomial", {2, 10, 0.5f, 0, 0, 0, 0}, 4, none},
           Case{"Polynomial", {0, 10, 0.5f, 0, 10, 0.5f, 1.25f}, 4, 1.25f},
           Case{"Sigmoid", {8, 5, 3, 1}, 3, 3},
           Case{"Floor", {1, 0.5f}, -1, -1},
           Case{"Ceil", {1, 0.5f}, -1, 0},
           Case{"linear", {2, 1}, 3, 0},
           Case{nullptr, {2, 1}, 3, 0},
           Case{"Linear10", {1, 0}, 19.99f, 10},
           Case{"Linear10", {1, 0}, -19.99f, -10},
           Case{"Floor10", {1, 1}, 9.99f, 0},
           Case{"Exponential10", {1, 10, 1, 0, 0}, 99, -2147483648.f},
           Case{"Linear10", {1, 0}, 3e9f, 2147483648.f},
           Case{"Linear10", {1, 0}, none, 0},
       }) {
    const float result = Evaluate(Make(type, parameters), x);
    if (std::isnan(value))
      EXPECT_TRUE(std::isnan(result));
    else
      EXPECT_EQ(result, value) << type.view() << " at " << x;
  }
}

TEST(FormulasTest, TheUpperLimitHolds) {
  Formula formula = Make("Linear", {1, 0});
  // A limit has no effect until its flag is set.
  formula.minX = 100;
  EXPECT_EQ(Evaluate(formula, 5), 5);
  formula.hasMinX = true;
  EXPECT_EQ(Evaluate(formula, 5), 100);
  // NaN must not pass through, so it takes the limit.
  EXPECT_EQ(Evaluate(formula, none), 100);
  formula.hasMaxX = true;
  // The limits now contradict each other, 100 below and 50 above, and the upper one wins for every
  // x.
  formula.maxX = 50;
  for (const float x : {-infinity, 5.f, 75.f, infinity, none}) EXPECT_EQ(Evaluate(formula, x), 50);
}

// The same bits everywhere: what players are paid and how hard they are hit hangs on them.
TEST(FormulasTest, EveryOperationRoundsToSinglePrecision) {
  // 16777217 is 2^24 + 1, which a float can't hold, so x is already 16777216.
  EXPECT_EQ(Evaluate(Make("Linear", {0.1f, 0.7f}), 16777217.f), 0.1f * 16777216.f + 0.7f);
  volatile float product = 1.1f * 3.3f;  // a fused multiplication and addition would keep more digits
  EXPECT_EQ(Evaluate(Make("Linear", {1.1f, -3.63f}), 3.3f), product - 3.63f);
}

}  // namespace
}  // namespace Tessarin
