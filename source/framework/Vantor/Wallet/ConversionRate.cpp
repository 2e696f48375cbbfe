/*
 * Converts whole amounts in both directions with a float rate and limits the results to 32 bits.
 */
#include "framework/Vantor/Wallet/ConversionRate.h"

#include <limits>

namespace Aldoran::Vantor::Wallet {

static std::int32_t ToInteger(float wholeNumber) {
  using Limits = std::numeric_limits<std::int32_t>;
  // Clamped as double, because float can't hold 2147483647: it would become 2147483648, which is
  // out of range for the cast.
  return static_cast<std::int32_t>(std::clamp<double>(wholeNumber, Limits::min(), Limits::max()));
}

std::int32_t ConversionRate::GetConversion(std::int32_t originAmount) const {
  return ToInteger(std::nearbyint(rate * static_cast<float>(originAmount)));  // halves to the even number
}

std::int32_t ConversionRate::GetAmountForConversion(std::int32_t targetAmount) const {
  return rate == 0 ? 0 : ToInteger(std::ceil(static_cast<float>(targetAmount) / rate));
}

}  // namespace Aldoran::Vantor::Wallet
