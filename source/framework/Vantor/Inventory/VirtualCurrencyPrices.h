#pragma once
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Aldoran::Vantor::Inventory {

using Prices = std::vector<Economy::Cost>;  // The player pays one of them. Each is in another currency.

// Different prices for some time. Times are Unix seconds; the event no longer applies at its end time.
struct PriceEvent {
  Text name;
  // From this time until the start, the game announces the event.
  std::optional<std::int64_t> promotionStart;
  std::int64_t start = 0, end = 0;
  Prices prices;
  Json assets;
  Core::Models::GameSpecificDataCache gameSpecificData;
};

// The prices of an item in the wallet's currencies, and when they change. At a time without prices the item
// can't be bought.
class VirtualCurrencyPrices {
 public:
  VirtualCurrencyPrices(const API::Models::Item& item, const Economy::VantorEconomy& economy);

  const std::vector<PriceEvent>& GetEvents() const {
    return _events;
  }  // When several events overlap, the first one counts.

  struct PricesAt {
    std::optional<Prices> prices;
    // The event that sets the prices, or null for the default ones.
    const PriceEvent* eventDetails = nullptr;
    std::optional<std::int64_t> nextChange;
  };
  PricesAt GetAvailableAt(std::int64_t timestamp) const;
  // The prices of the event that is being announced, if there is one.
  PricesAt GetPromotedAt(std::int64_t timestamp) const;

 private:
  std::optional<Prices> _defaultPrices;  // Absent for an item that is visible only during its events.
  std::vector<PriceEvent> _events;
};

}  // namespace Aldoran::Vantor::Inventory
