#pragma once
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Aldoran::Vantor::Inventory {

using Prices = std::vector<Economy::Cost>;  // The player chooses one of them: each is in another currency.

// Other prices for some time. Times are Unix seconds; at the end it is over.
struct PriceEvent {
  Text name;
  std::optional<std::int64_t> promotionStart;  // From then until the start the game announces the event.
  std::int64_t start = 0, end = 0;
  Prices prices;
  Json assets;
  Core::Models::GameSpecificDataCache gameSpecificData;
};

// What an item costs in the currencies of the wallet, and when that changes. Where there are no prices, the
// item can't be bought at that time.
class VirtualCurrencyPrices {
 public:
  VirtualCurrencyPrices(const API::Models::Item& item, const Economy::VantorEconomy& economy);

  // None for an item that is hidden outside its events.
  const std::optional<Prices>& GetDefaultPrices() const { return _defaultPrices; }
  const std::vector<PriceEvent>& GetEvents() const {
    return _events;
  }  // Of several at once the first one counts.

  struct PricesAt {
    std::optional<Prices> prices;
    // The event that the prices come from; null for the default ones.
    const PriceEvent* eventDetails = nullptr;
    std::optional<std::int64_t> nextChange;
  };
  PricesAt GetAvailableAt(std::int64_t timestamp) const;
  PricesAt GetPromotedAt(std::int64_t timestamp) const;  // Those of the event that is announced, if any.

 private:
  std::optional<Prices> _defaultPrices;
  std::vector<PriceEvent> _events;
};

}  // namespace Aldoran::Vantor::Inventory
