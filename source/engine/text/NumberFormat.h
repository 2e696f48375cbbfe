#pragma once

namespace engine {

struct Culture;

// Any integer. Its size matters only when a negative number is written as hexadecimal.
struct WholeNumber {
  std::uint64_t magnitude = 0;
  bool isNegative = false;
  std::uint8_t bytes = 8;

  template <std::integral T>
  static constexpr WholeNumber of(T value) {
    const auto bits = static_cast<std::uint64_t>(+value);
    return {value < 0 ? 0 - bits : bits, value < 0, sizeof(T)};
  }
};

// Writes numbers in the forms of Format.h. Only for engine/text.
void writeNumber(std::string& out, WholeNumber number, std::string_view form, const Culture& culture);
void writeNumber(std::string& out, float number, std::string_view form, const Culture& culture);
void writeNumber(std::string& out, double number, std::string_view form, const Culture& culture);

}  // namespace engine
