/*
 * Reads a sale's showing times from text, writes them back and decides whether the sale may appear
 * again. The times are taken to be oldest first: the cooldown looks only at the last one, and
 * pruning cuts from the front.
 */
#include "Data/Store/SaleHistory.h"

#include "GameData/Sales.h"
#include "Utilities/Constants/Time.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

bool IsWithin(std::int64_t days, double time, double now) {
  return now - time <= static_cast<double>(days) * Constants::Time::kSecondsInDay;
}

}  // namespace

SaleHistory::SaleHistory(std::string_view text) {
  for (const auto part : split(text, "_"))
    if (const auto time = parseDouble(part, invariantCulture)) _times.push_back(*time);
}

std::string SaleHistory::GetText() const {
  std::string text;
  for (const auto time : _times) text += (text.empty() ? "" : "_") + formatValue(time, {}, invariantCulture);
  return text;
}

bool SaleHistory::AllowsShowing(const Sale& sale, double now) const {
  if (_times.empty()) return true;
  if (now - _times.back() < static_cast<double>(sale.cooldown)) return false;
  return std::ranges::all_of(sale.timeLimits, [&](auto& limit) {
    const auto shown = std::ranges::count_if(
        _times, [&](double time) { return IsWithin(limit.daysBeforeRefresh, time, now); });
    // The first showing passes even when the maximum is 0. With a maximum of 2, one recent showing
    // still allows another, but two don't.
    return shown == 0 || shown < limit.maxDisplayedTime;
  });
}

bool SaleHistory::Prune(const Sale& sale, double now) {
  // A time ahead of the clock would make the cooldown refuse the sale until the clock caught up,
  // so it goes even when there are no limits.
  const bool wasClockAhead = std::erase_if(_times, [now](double time) { return time > now; }) > 0;
  if (sale.timeLimits.empty()) return wasClockAhead;
  std::int64_t longest = 0;
  for (const auto& limit : sale.timeLimits) longest = std::max(longest, limit.daysBeforeRefresh);
  const auto kept = std::ranges::find_if(_times, [&](double time) { return IsWithin(longest, time, now); });
  const bool isAny = wasClockAhead || kept != _times.begin();
  _times.erase(_times.begin(), kept);
  return isAny;
}

}  // namespace Tessarin
