#include "Data/Store/SaleHistory.h"

#include "GameData/Sales.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

bool isWithin(std::int64_t days, double time, double now) {
  return now - time <= static_cast<double>(days) * 86400;
}

}  // namespace

SaleHistory::SaleHistory(std::string_view text) {
  for (const auto part : split(text, "_"))
    if (const auto time = parseDouble(part, invariantCulture)) times_.push_back(*time);
}

std::string SaleHistory::GetText() const {
  std::string text;
  for (const auto time : times_) text += (text.empty() ? "" : "_") + formatValue(time, {}, invariantCulture);
  return text;
}

bool SaleHistory::AllowsShowing(const Sale& sale, double now) const {
  if (times_.empty()) return true;
  if (now - times_.back() < static_cast<double>(sale.cooldown)) return false;
  return std::all_of(sale.timeLimits.begin(), sale.timeLimits.end(), [&](auto& limit) {
    const auto shown = std::count_if(times_.begin(), times_.end(), [&](double time) {
      return isWithin(limit.daysBeforeRefresh, time, now);
    });
    return shown == 0 || shown < limit.maxDisplayedTime;
  });
}

bool SaleHistory::Prune(const Sale& sale, double now) {
  if (sale.timeLimits.empty()) return false;
  std::int64_t longest = 0;
  for (const auto& limit : sale.timeLimits) longest = std::max(longest, limit.daysBeforeRefresh);
  const auto kept =
      std::find_if(times_.begin(), times_.end(), [&](double time) { return isWithin(longest, time, now); });
  const bool isAny = kept != times_.begin();
  times_.erase(times_.begin(), kept);
  return isAny;
}

}  // namespace Tessarin
