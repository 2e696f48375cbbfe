#include "framework/Vantor/Inventory/VirtualCurrencyPrices.h"

#include "engine/text/Culture.h"
#include "engine/text/Parse.h"

namespace Aldoran::Vantor::Inventory {
namespace {

namespace Models = API::Models;

// When several prices are in the same currency, the first one counts.
Prices CreatePrices(const List<Models::CatalogCost>& costs, const Economy::VantorEconomy& economy) {
  Prices prices;
  for (const Economy::Cost& cost : economy.CreateCosts(costs))
    if (std::ranges::count(prices, cost.GetItemId(), &Economy::Cost::GetItemId) == 0) prices.push_back(cost);
  return prices;
}

std::optional<std::int64_t> ParseTimestamp(const Text& date) {
  const auto parsed = parseDate(date, invariantCulture);
  return parsed ? std::optional(static_cast<std::int64_t>(parsed->toUnixSeconds())) : std::nullopt;
}

std::optional<PriceEvent> CreateEvent(const Models::CatalogEventCostList& definition,
                                      const Economy::VantorEconomy& economy) {
  const auto promotionStart = ParseTimestamp(definition.promotionStartDate);
  const auto start = ParseTimestamp(definition.startDate);
  const auto end = ParseTimestamp(definition.endDate);
  if (!start || !end || (definition.promotionStartDate && !promotionStart)) return std::nullopt;
  return PriceEvent{.name = definition.name,
                    .promotionStart = promotionStart,
                    .start = *start,
                    .end = *end,
                    .prices = CreatePrices(definition.cost, economy),
                    .assets = definition.assets,
                    .gameSpecificData = Core::Models::GameSpecificDataCache(definition.gameSpecificData)};
}

struct Period {
  std::int64_t begin, end;
};

// Returns the event that is taking place, and when that changes. Events after that one don't count.
template <class GetPeriod>
std::pair<const PriceEvent*, std::optional<std::int64_t>> FindCurrent(const std::vector<PriceEvent>& events,
                                                                      std::int64_t timestamp,
                                                                      const GetPeriod& getPeriod) {
  std::optional<std::int64_t> nextChange;
  const auto changesAt = [&](std::int64_t time) { nextChange = std::min(time, nextChange.value_or(time)); };
  for (const PriceEvent& event : events) {
    const std::optional<Period> period = getPeriod(event);
    if (!period) continue;
    if (period->begin > timestamp) {
      changesAt(period->begin);
    } else if (timestamp < period->end) {
      changesAt(period->end);
      return {&event, nextChange};
    }
  }
  return {nullptr, nextChange};
}

}  // namespace

VirtualCurrencyPrices::VirtualCurrencyPrices(const Models::Item& item,
                                             const Economy::VantorEconomy& economy) {
  if (!item.hideIfNotInEventCost.value_or(false)) _defaultPrices = CreatePrices(item.defaultCost, economy);
  for (const auto& definition : item.eventCostList)
    if (auto event = CreateEvent(definition, economy)) _events.push_back(std::move(*event));
}

VirtualCurrencyPrices::PricesAt VirtualCurrencyPrices::GetAvailableAt(std::int64_t timestamp) const {
  const auto [event, nextChange] = FindCurrent(
      _events, timestamp, [](const PriceEvent& each) { return std::optional(Period{each.start, each.end}); });
  return {event ? event->prices : _defaultPrices, event, nextChange};
}

VirtualCurrencyPrices::PricesAt VirtualCurrencyPrices::GetPromotedAt(std::int64_t timestamp) const {
  const auto [event, nextChange] = FindCurrent(_events, timestamp, [](const PriceEvent& each) {
    return each.promotionStart ? std::optional(Period{*each.promotionStart, each.start}) : std::nullopt;
  });
  return {event ? std::optional(event->prices) : std::nullopt, event, nextChange};
}

}  // namespace Aldoran::Vantor::Inventory
