#pragma once

namespace engine {

// The decimal digits of a number, for rounding and writing. Only for engine/text.
class Decimal {
 public:
  Decimal(std::uint64_t magnitude, bool isNegative);

  // Rounds to this many digits, but never to more than are needed to read back the same number: 9 for a
  // float, 17 for a double. The value must be finite.
  Decimal(float value, int digits);
  Decimal(double value, int digits);

  bool isZero() const { return count_ == 0; }
  bool isNegative() const { return isNegative_ && !isZero(); }  // False for zero, so that no text says "-0".
  int count() const { return count_; }
  // The number of digits before the decimal point; -2 for 0.00123.
  int wholeDigits() const { return isZero() ? 0 : point_; }

  // Returns the digit at a place: 0 is the last one before the decimal point, -1 the first one behind it.
  // Beyond both ends it is '0'.
  char at(int place) const;

  void multiplyByPowerOfTen(int power) { point_ += power; }

  // Halves are rounded away from zero.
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
