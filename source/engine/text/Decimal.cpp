#include "engine/text/Decimal.h"

#include <charconv>

namespace engine {

Decimal::Decimal(std::uint64_t magnitude, bool isNegative) : isNegative_(isNegative) {
  const char* end = std::to_chars(digits_.begin(), digits_.end(), magnitude).ptr;
  count_ = point_ = static_cast<int>(end - digits_.begin());
  roundToDigits(count_);
}

Decimal::Decimal(float value, int digits) { read(value, digits); }
Decimal::Decimal(double value, int digits) { read(value, digits); }

template <class Float>
void Decimal::read(Float value, int digits) {
  isNegative_ = std::signbit(value);
  std::array<char, 64> text{};
  const auto write = [&](auto... precision) {
    const auto end =
        std::to_chars(text.begin(), text.end(), std::abs(value), std::chars_format::scientific, precision...);
    take({text.begin(), end.ptr});
  };
  write();
  if (count_ <= digits) return;
  // The shortest digits are rounded already, and rounding twice can go wrong. So round the exact ones: no
  // float or double comes so near to a half that it would take more than 30 digits to tell.
  write(digits + 30);
  roundToDigits(digits);
}

// Reads "1.25e-07".
void Decimal::take(std::string_view scientific) {
  const std::size_t exponentAt = scientific.find('e');
  count_ = 0;
  for (const char c : scientific.substr(0, exponentAt))
    if (c != '.') digits_[count_++] = c;
  scientific.remove_prefix(exponentAt + (scientific[exponentAt + 1] == '+' ? 2 : 1));
  std::from_chars(scientific.begin(), scientific.end(), point_);
  ++point_;
  roundToDigits(count_);
}

char Decimal::at(int place) const {
  const int index = point_ - 1 - place;
  return index >= 0 && index < count_ ? digits_[index] : '0';
}

void Decimal::roundToDigits(int digits) {
  if (digits < count_) {
    const bool up = digits >= 0 && digits_[digits] >= '5';
    count_ = std::max(digits, 0);
    if (up) {
      while (count_ > 0 && digits_[count_ - 1] == '9') --count_;
      if (count_ > 0) {
        ++digits_[count_ - 1];
      } else {  // 99.9 becomes 100
        digits_[0] = '1';
        count_ = 1;
        ++point_;
      }
    }
  }
  while (count_ > 0 && digits_[count_ - 1] == '0') --count_;
}

}  // namespace engine
