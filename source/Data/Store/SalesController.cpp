/*
 * Picks the sale to pop up for a place and a direction, and keeps the showing times of each sale
 * in the device's key-value store. Every attempt first prunes the stored times, then offers
 * ChooseSale a test of offer, requirements and history, and finally records the chosen sale.
 */
#include "Data/Store/SalesController.h"

#include "Data/Rules/RequirementsUtils.h"
#include "Data/Store/SaleHistory.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/text/Format.h"

namespace Tessarin {
namespace {

std::string GetShowingsKey(std::string_view saleId) { return "SalesTimeStamps_" + std::string(saleId); }

Text GetStoredShowings(std::string_view saleId) {
  return KeyValueStoreUtils::GetString(GetShowingsKey(saleId), {});
}

void RecordShowing(const Sale& sale, double now) {
  const Text earlier = GetStoredShowings(sale.id);
  const std::string time = formatValue(now, {}, invariantCulture);
  KeyValueStoreUtils::SetString(GetShowingsKey(sale.id), earlier ? earlier + "_" + time : time);
}

}  // namespace

const Sale* SalesController::TryOpenSalePopup(const OfferTest& onStoreOfferValidityRequested,
                                              std::string_view stateName, State state) {
  const GameContent& content = _gameDefinitions.GetGameContent();
  // Pruning comes before the choice because AllowsShowing, unlike Prune, doesn't discard times
  // that are ahead of the clock.
  for (const auto& [key, sale] : content.Sales) RemoveOlderTimeStamps(key, sale);

  const double now = VantorTimeExtensions::NowInSeconds(_time);
  const Sale* chosen = ChooseSale(content.Sales, {stateName, reflect::nameOf(state)}, [&](const Sale& sale) {
    return onStoreOfferValidityRequested(sale.shopOfferId) &&
           RequirementsUtils::Evaluate(sale.requirements, _player, content) &&
           SaleHistory(GetStoredShowings(sale.id)).AllowsShowing(sale, now);
  });
  // The time is appended to the stored text without parsing it, so the newest stays last, as the
  // cooldown check needs.
  if (chosen) RecordShowing(*chosen, now);
  return chosen;
}

void SalesController::RemoveOlderTimeStamps(std::string_view saleKey, const Sale& sale) {
  const Text stored = GetStoredShowings(saleKey);
  SaleHistory history(stored);
  // GetText puts separators only between times, so writing the history back removes a leading one,
  // even when no time was pruned.
  const bool startsWithBlank = stored.view().starts_with('_');
  if (history.Prune(sale, VantorTimeExtensions::NowInSeconds(_time)) || startsWithBlank)
    KeyValueStoreUtils::SetString(GetShowingsKey(saleKey), history.GetText());
}

}  // namespace Tessarin
