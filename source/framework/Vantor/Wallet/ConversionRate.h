#pragma once

namespace Aldoran::Vantor::Wallet {

// The value of one currency in another one.
struct ConversionRate {
  Text originCurrencyId;
  Text targetCurrencyId;
  float rate = 0;

  std::int32_t GetConversion(std::int32_t originAmount) const;
  // Returns the smallest amount that converts into at least the target amount; 0 without a rate.
  std::int32_t GetAmountForConversion(std::int32_t targetAmount) const;
};

}  // namespace Aldoran::Vantor::Wallet
