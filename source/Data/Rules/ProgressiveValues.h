#pragma once
#include "GameData/Abilities.h"
#include "GameData/Common.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

// Numbers of the content that may grow. Their text is the number itself, or the id of a formula that makes it of
// the scaling value which the record's progressionType names, such as the level.
namespace Tessarin {

// Whole and never below 0. What is neither a number nor a formula throws FormatError.
Cost GetCost(const ProgressionCost& cost, std::int32_t scalingValue, const Map<Formula>& formulas);
Reward GetReward(const ProgressionReward& reward, std::int32_t scalingValue, const Map<Formula>& formulas);

// Only progressive ones have formulas. What is neither a number nor a formula counts 0.
float GetValue(const Condition& condition, std::int32_t scalingValue, const Map<Formula>& formulas);
float GetValue(const Effect& effect, std::int32_t scalingValue, const Map<Formula>& formulas);

float GetFloatValue(std::string_view value);  // 0 when it is no number.
// The value of an effect that has to be a number: anything else throws FormatError.
float GetFixedValue(const Effect& effect);

}  // namespace Tessarin
