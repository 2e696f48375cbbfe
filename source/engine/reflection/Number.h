#pragma once

// Numbers as text: always with a point, never in the manner of a country, and without losing a digit.
namespace reflect {

// False when it has a point, an exponent or too many digits; 3.0 is read by parseNumber.
bool parseWhole(std::string_view digits, std::int64_t& value);
// False beyond the type's range. What is too small to tell from 0 becomes 0.
bool parseNumber(std::string_view digits, double& value);
bool parseNumber(std::string_view digits, float& value);

// The shortest text that reads back the same, and always as a floating-point number: 3.0. With `decimals` at
// least one and at most so many digits after the point, halves rounded up. JSON has no infinity and no NaN:
// null.
void appendNumber(std::string& to, double value, int decimals = -1);
void appendNumber(std::string& to, float value, int decimals = -1);

}  // namespace reflect
