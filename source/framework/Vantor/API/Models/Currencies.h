#pragma once

namespace Aldoran::Vantor::API::Models {

// The rate at which a currency converts into another.
struct ConversionData {
  Text currency;
  std::optional<float> rate;
};

// How a currency refills over time.
struct CurrencyRefilledInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;
  std::optional<std::int32_t> maxAmount;
  std::optional<std::int32_t> globalStartDate;
};

// The refill settings of a tier; every member is optional.
struct OptionalCurrencyRefilledInfo {
  std::optional<std::int32_t> amountPerPeriod;
  std::optional<std::int32_t> periodInSec;
  std::optional<std::int32_t> maxAmount;
  std::optional<std::int64_t> globalStartDate;
};

struct CurrencyTier {
  std::optional<std::int32_t> maxLimit;
  Shared<OptionalCurrencyRefilledInfo> refill;
};

// A currency definition with its id.
struct CurrencyForComponent {
  Text id;
  Text name;
  Text description;
  std::optional<std::int32_t> initialBalance;
  Text currencyGroup;
  std::optional<std::int32_t> maxLimit;
  List<ConversionData> conversionData;
  Shared<CurrencyRefilledInfo> refill;
  std::optional<bool> disabled;
  std::optional<bool> isExpiring;
  std::optional<bool> isHardCurrency;
  List<CurrencyTier> tiers;
};

// A currency definition.
struct Currency {
  Text name;
  Text description;
  Text currencyGroup;
  std::optional<std::int32_t> initialBalance;
  List<ConversionData> conversionData;
  Shared<CurrencyRefilledInfo> refill;
  std::optional<bool> disabled;
  std::optional<std::int32_t> maxLimit;
  std::optional<bool> isExpiring;
  List<CurrencyTier> tiers;
};

// Currency definitions.
struct CurrencyList {
  List<CurrencyForComponent> list;
};

}  // namespace Aldoran::Vantor::API::Models
