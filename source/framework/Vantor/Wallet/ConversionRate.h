#pragma once

namespace Aldoran::Vantor::Wallet {

// What one currency is worth in another one.
struct ConversionRate {
  Text originCurrencyId;
  Text targetCurrencyId;
  float rate = 0;

  std::int32_t GetConversion(std::int32_t originAmount) const;
  // The smallest amount that gives as much; 0 without a rate.
  std::int32_t GetAmountForConversion(std::int32_t targetAmount) const;
};

}  // namespace Aldoran::Vantor::Wallet
