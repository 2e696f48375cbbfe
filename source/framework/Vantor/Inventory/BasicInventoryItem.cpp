/*
 * Turns operations, fetched states and removals into changes of one amount, in which a foreseen
 * part stands beside the synchronised one until the backend confirms it.
 */
#include "framework/Vantor/Inventory/BasicInventoryItem.h"

namespace Aldoran::Vantor::Inventory {

void BasicInventoryItem::ApplyDeltas(const Economy::AmountDeltas& deltas) {
  EnsureValidity();
  if (IsEnabled()) ChangeAmount(deltas);
}

void BasicInventoryItem::ChangeAmount(const Economy::AmountDeltas& deltas) {
  // A change that is merely foreseen or acknowledged leaves the time of the last operation alone.
  if (deltas.sync != 0) _lastOperation = GetTimestamp();
  _amount.ApplyDeltas(deltas);
}

void BasicInventoryItem::ApplyFetchedState(std::int64_t quantity, std::int32_t foreseenRemove) {
  EnsureValidity();
  if (!IsEnabled()) return;
  _lastFetch = GetTimestamp();
  _amount.SetFetched(quantity, foreseenRemove);
  SetStatus(&InventoryItemStatus::fetched, true);
}

void BasicInventoryItem::ForeseeRemoval(std::int32_t amount, bool foresee) {
  ChangeAmount({.foresee = foresee ? -amount : amount});
}
void BasicInventoryItem::ConfirmRemoval(std::int32_t foreseenAmount, std::int64_t amount) {
  // Takes back the foreseen part in the same step: 3 foreseen and 3 confirmed give foresee +3 and
  // sync -3.
  ChangeAmount({.foresee = foreseenAmount, .sync = -amount});
}

}  // namespace Aldoran::Vantor::Inventory
