/*
 * Turns the text of costs, rewards, conditions and effects into numbers, either by evaluating the
 * formula that the text names or by parsing it. Amounts are strict and throw for unreadable text,
 * while the GetValue functions fall back to GetFloatValue and its 0. The formulas and the scaling
 * value come from the caller on each call.
 */
#include "Data/Rules/ProgressiveValues.h"

#include "Data/Rules/Formulas.h"
#include "engine/maths/Scalar.h"
#include "engine/text/Culture.h"
#include "engine/text/Parse.h"

namespace Tessarin {
namespace {

std::int32_t GetAmount(const ProgressionCost& cost, std::int32_t scalingValue, const Map<Formula>& formulas) {
  std::optional<std::int32_t> amount;
  // The formulas are asked first, so an id that looks like a number still means the formula. Its
  // result is rounded to the nearest whole number: 12.5 becomes 13.
  if (const Formula* formula = formulas.find(cost.value))
    amount = toInt(std::round(Evaluate(*formula, static_cast<float>(scalingValue))));
  else
    amount = parseInt(cost.value);
  if (!amount)
    throw FormatError("the amount of " + cost.id + " is neither a number nor a formula: " + cost.value);
  // A formula can fall below zero for some scaling values; -2.4 is rounded to -2 and then counts
  // as 0.
  return std::max(*amount, 0);
}

float GetValue(const Text& value, bool isProgressive, std::int32_t scalingValue,
               const Map<Formula>& formulas) {
  // A progressive value without a matching formula is parsed like a fixed one, so plain numbers
  // work in both cases.
  const Formula* formula = isProgressive ? formulas.find(value) : nullptr;
  if (formula) return Evaluate(*formula, static_cast<float>(scalingValue));
  return GetFloatValue(value);
}

}  // namespace

Cost GetCost(const ProgressionCost& cost, std::int32_t scalingValue, const Map<Formula>& formulas) {
  return {cost.id, GetAmount(cost, scalingValue, formulas), cost.type};
}

Reward GetReward(const ProgressionReward& reward, std::int32_t scalingValue, const Map<Formula>& formulas) {
  // The reward is read as a cost for its id, amount and type, so both follow the same rules for
  // amounts.
  return {GetCost(reward, scalingValue, formulas), reward.itemSpecificData};
}

float GetValue(const Condition& condition, std::int32_t scalingValue, const Map<Formula>& formulas) {
  return GetValue(condition.value, condition.isProgressive, scalingValue, formulas);
}

float GetValue(const Effect& effect, std::int32_t scalingValue, const Map<Formula>& formulas) {
  return GetValue(effect.effectValue, effect.isProgressive, scalingValue, formulas);
}

float GetFloatValue(std::string_view value) {
  // The parser would skip a comma as a separator of thousands, and read "1,5" as 15.
  return value.find(',') == std::string_view::npos ? parseFloat(value, invariantCulture).value_or(0) : 0;
}

float GetFixedValue(const Effect& effect) {
  const auto value = parseFloat(effect.effectValue, invariantCulture);
  if (!value) throw FormatError("the value of " + effect.effectId + " is no number: " + effect.effectValue);
  return *value;
}

}  // namespace Tessarin
