#pragma once

namespace engine {

// The decimal digits of a number, to be rounded and written. For the inside of engine/text.
class Decimal {
 public:
  Decimal(std::uint64_t magnitude, bool isNegative);

  // Rounded to so many digits, or less: never more than it takes to read back the same number, which are 9
  // for a float and 17 for a double. The value is finite.
  Decimal(float value, int digits);
  Decimal(double value, int digits);

  bool isZero() const { return count_ == 0; }
  bool isNegative() const { return isNegative_ && !isZero(); }  // False for zero, so that no text says "-0".
  int count() const { return count_; }
  int wholeDigits() const { return isZero() ? 0 : point_; }  // Before the decimal point; -2 for 0.00123.

  // '0' beyond both ends. The last digit before the decimal point is at place 0, the first behind it at -1.
  char at(int place) const;

  void multiplyByPowerOfTen(int power) { point_ += power; }

  // Halves go away from zero.
  void roundToDigits(int digits);
  void roundToDecimals(int decimals) { roundToDigits(point_ + decimals); }

 private:
  template <class Float>
  void read(Float value, int digits);
  void take(std::string_view scientific);

  std::array<char, 48> digits_{};  // Neither the first nor the last is '0'.
  int count_ = 0;
  int point_ = 0;  // The number is 0.d1d2d3… × 10^point.
  bool isNegative_ = false;
};

}  // namespace engine
