#pragma once
#include "engine/text/Decimal.h"

namespace engine {

struct Culture;

// Writes a number by a pattern such as "#,##0.0#"; Format.h says what it may hold. For the inside of
// engine/text: all other forms of a number are patterns in the end.
void writePattern(std::string& out, Decimal number, std::string_view pattern, const Culture& culture);

}  // namespace engine
