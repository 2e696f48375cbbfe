#pragma once
#include "engine/text/Decimal.h"

namespace engine {

struct Culture;

// Writes a number with a pattern such as "#,##0.0#"; Format.h explains patterns. Only for engine/text: all
// other forms of a number are turned into patterns.
void writePattern(std::string& out, Decimal number, std::string_view pattern, const Culture& culture);

}  // namespace engine
