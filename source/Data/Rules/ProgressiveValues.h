#pragma once
#include "GameData/Abilities.h"
#include "GameData/Common.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

// Numbers of the content that may grow. Their text is either the number itself, or the id of a formula. The
// formula uses the scaling value that the record's progressionType names, such as the level.
namespace Tessarin {

// The amount is a whole number and never negative. Throws FormatError for a text that is neither a number nor
// a formula.
Cost GetCost(const ProgressionCost& cost, std::int32_t scalingValue, const Map<Formula>& formulas);
Reward GetReward(const ProgressionReward& reward, std::int32_t scalingValue, const Map<Formula>& formulas);

// Only progressive values have formulas. A text that is neither a number nor a formula counts as 0.
float GetValue(const Condition& condition, std::int32_t scalingValue, const Map<Formula>& formulas);
float GetValue(const Effect& effect, std::int32_t scalingValue, const Map<Formula>& formulas);

float GetFloatValue(std::string_view value);  // Returns 0 when the text is no number.
// Returns the value of an effect that must have a number. Anything else throws FormatError.
float GetFixedValue(const Effect& effect);

}  // namespace Tessarin
