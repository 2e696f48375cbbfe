#pragma once

// Numbers as text. The decimal separator is always a point, and no digit is lost.
namespace reflect {

// Returns false when the text has a point, an exponent or too many digits; parseNumber reads 3.0.
bool parseWhole(std::string_view digits, std::int64_t& value);
// Returns false beyond the type's range. Numbers that are too small become 0.
bool parseNumber(std::string_view digits, double& value);
bool parseNumber(std::string_view digits, float& value);

// Appends the shortest text that reads back as the same number, always with a point: 3.0. With `decimals`,
// there is at least one digit after the point and at most this many, with halves rounded up. JSON has no
// infinity and no NaN, so these become null.
void appendNumber(std::string& to, double value, int decimals = -1);
void appendNumber(std::string& to, float value, int decimals = -1);

}  // namespace reflect
