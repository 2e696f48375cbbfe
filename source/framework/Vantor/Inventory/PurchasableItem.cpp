/*
 * Buys an item for virtual currency and tracks how many purchases its limit still allows. A
 * purchase is refused locally when the refusal is certain; otherwise the costs are subtracted in
 * advance and the request is sent. A successful answer replaces the foreseen costs, grants the
 * rewards and updates the purchase count. A failed one gives the foreseen costs back, and a
 * refusal is translated into a PurchaseError where it is recognised. The limit comes from the
 * definition, but the count comes from the backend.
 */
#include "framework/Vantor/Inventory/PurchasableItem.h"

#include "engine/core/OnExit.h"
#include "framework/Vantor/API/Purchases.h"
#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Inventory/DefinitionBasedInventoryItem.h"
#include "framework/Vantor/Inventory/PurchaseStateLocks.h"
#include "framework/Vantor/Inventory/SendForData.h"

namespace Aldoran::Vantor::Inventory {

namespace Models = API::Models;
using Core::ConvertUnsupportedLong;

// Translates a refusal of the backend into an error of the inventory. Any other result is returned unchanged.
template <class TEndpoint>
static PurchaseResult Interpret(const PurchaseResult& result, const Network::RequestOf<TEndpoint>& request) {
  using enum PurchaseError;
  if (result.failureReason != Core::VantorResult::FailureReasonType::VantorError) return result;
  // A refusal can also arrive in a parsed answer, whose own code then counts instead of the
  // operation's response code.
  const std::int64_t code =
      request.GetSuccess() ? *request.GetSuccess()->code : request.GetOperation()->GetResponseCode();
  const Models::Error* answer = result.vantorError ? &*result.vantorError : nullptr;
  const auto says = [&](std::string_view text) {
    return answer && answer->message.view().find(text) != std::string_view::npos;
  };
  if (code == 404) return PurchaseResult::CreateFailure(ItemDisabled, answer);
  // For 409 and 400 the code alone doesn't decide, so the message text must match too. A 400 with
  // "purchase limit" becomes PurchaseCapReached, while a 400 with an unknown text leaves the
  // result unchanged.
  if (code == 409 && says("Not enough balance"))
    return PurchaseResult::CreateFailure(UnaffordableCost, answer);
  if (code == 400 && says("Amount should be positive"))
    return PurchaseResult::CreateFailure(InvalidAmount, answer);
  if (code == 400 && says("purchase limit")) return PurchaseResult::CreateFailure(PurchaseCapReached, answer);
  return result;
}

PurchasableItem::PurchasableItem(DefinitionBasedInventoryItem& item)
    : _item(&item), _services(item.GetServices()) {
  UpdateDefinition();
}

// Throws when the item is disposed. Callers keep the returned pointer across their co_await, so
// the item outlives the request.
std::shared_ptr<DefinitionBasedInventoryItem> PurchasableItem::GetItem() const {
  _item->EnsureValidity();
  return std::static_pointer_cast<DefinitionBasedInventoryItem>(_item->shared_from_this());
}

void PurchasableItem::UpdateDefinition() {
  const Models::Item& definition = *_item->GetDefinition();
  if (const auto& cap = definition.purchaseCap) {
    // An existing cap is updated in place, so that the purchase count and its expiration survive a
    // new definition.
    if (!_cap) _cap.emplace();
    _cap->limit = ConvertUnsupportedLong(cap->limit, _services->logger.get());
    _cap->cooldown = ConvertUnsupportedLong(cap->cooldown, _services->logger.get());
    _cap->initialRecurrence = cap->initialRecurrenceDate;
  } else {
    _cap.reset();
  }
  if (definition.premium.value_or(false))
    _prices.reset();
  else
    _prices.emplace(definition, *_services->economy);
}

// With a limit of 5 and a count of 4, one more gives 5 > 5, which is false, and two more give 6 >
// 5, which is true. The sum is made in 64 bits so that a large amount can't overflow.
std::optional<bool> PurchasableItem::WillExceedLimit(std::int32_t additionalAmount) const {
  if (!_cap) return false;
  if (!_cap->count) return std::nullopt;
  if (_cap->expiration && _services->time->GetEstimatedTimestamp() > static_cast<double>(*_cap->expiration))
    return std::nullopt;
  return std::int64_t{*_cap->count} + additionalAmount > _cap->limit;
}

void PurchasableItem::ApplyPurchaseState(std::int64_t purchaseCount, std::optional<std::int64_t> expiration) {
  if (_cap) {
    _cap->count = ConvertUnsupportedLong(purchaseCount, _services->logger.get());
    _cap->expiration = expiration;
  }
  _lastFetch = _services->time->GetEstimatedTimestamp();
}

// Null means that nothing was purchased yet.
void PurchasableItem::ApplyRemaining(const Models::PurchaseRemaining* remaining) {
  // The backend sends what is left, and the count is derived from it: a limit of 5 with 2
  // remaining gives 3.
  if (remaining)
    ApplyPurchaseState(_cap ? _cap->limit - remaining->remaining : 0, remaining->expireAt);
  else
    ApplyPurchaseState(0, std::nullopt);
}

Task<FetchResult> PurchasableItem::FetchPurchaseState() {
  const auto item = GetItem();
  if (!item->IsEnabled()) co_return FetchResult::CreateFailure(FetchError::ItemDisabled);
  // Without a limit there is no count to ask for, so this succeeds and leaves the fetch time
  // unchanged.
  if (!_cap) co_return FetchResult::CreateSuccess();
  const auto request = _services->requests.Create<API::Purchases::PurchaseRemaining>(
      PurchaseStateLocks::SpecificOverride(item->GetId()));
  request->data.query.itemIds = item->GetId();
  const RunningOperation fetching({item}, &InventoryItemStatus::fetchingPurchaseState);
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  if (!result.success) co_return result;
  const auto& answer = request->GetSuccess()->list;
  // The request names one item, so the first entry must belong to it; otherwise another item's
  // count would be stored here.
  if (answer.empty() || answer[0].itemId != item->GetId())
    co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  ApplyRemaining(&answer[0]);
  co_return result;
}

Task<PurchaseResult> PurchasableItem::Purchase(Economy::Cost price, std::int32_t amount, bool consume) {
  using enum PurchaseError;
  const auto item = GetItem();
  if (!item->IsEnabled()) co_return PurchaseResult::CreateFailure(ItemDisabled);
  if (amount < 0) co_return PurchaseResult::CreateFailure(InvalidAmount);
  if (amount == 0) co_return PurchaseResult::CreateSuccess();
  // Only a certain true refuses. When the count is unknown or has expired, the backend decides.
  if (WillExceedLimit(amount) == true) co_return PurchaseResult::CreateFailure(PurchaseCapReached);
  const std::vector<Economy::Cost> costs = Economy::Multiply(std::vector{price}, amount);
  if (_services->economy->HasSufficientAmounts(costs) == false)
    co_return PurchaseResult::CreateFailure(UnaffordableCost);
  const std::string& currency = price.GetItemId();
  if (consume) co_return co_await SendPurchase<API::Purchases::PurchaseWithConsume>(currency, costs, amount);
  co_return co_await SendPurchase<API::Purchases::Purchase>(currency, costs, amount);
}

template <class TEndpoint>
Task<PurchaseResult> PurchasableItem::SendPurchase(std::string currency, std::vector<Economy::Cost> costs,
                                                   std::int32_t amount) {
  const auto item = GetItem();
  const auto economy = _services->economy;
  const auto request = _services->requests.Create<TEndpoint>(Economy::InventoryLocks::AnyOperations());
  // The answer also updates the purchase count, so the purchase takes the locks of a purchase
  // state fetch for this item in addition to those of an inventory operation.
  request->RegisterLocks(PurchaseStateLocks::SpecificOverride(item->GetId()));
  request->data.path.objectId = item->GetId();
  request->data.body = Models::PurchasePost{.wantedQuantity = amount, .currencyType = currency};
  const RunningOperation purchasing({item}, &InventoryItemStatus::purchasing);
  std::vector<Economy::Cost> foreseen = economy->ForeseeCosts(costs, true);
  // Runs on every exit. After a success foreseen is empty and nothing is given back, and the same
  // holds when the item was disposed or the economy became invalid during the request.
  const OnExit giveBack{[&] {
    if (!foreseen.empty() && !item->IsDisposed() && economy->IsValid())
      economy->ForeseeCosts(foreseen, false);
  }};
  PurchaseResult result = co_await SendForData<PurchaseResult>(request);
  if (!result.success) co_return Interpret(result, *request);
  item->EnsureValidity();
  const auto& purchased = *request->GetSuccess()->data;
  result.costs = economy->CreateCosts(purchased.costs);
  result.rewards = economy->CreateRewards(purchased.receivedRewards);
  // The exchange empties foreseen while handing it over, so giveBack can't return costs that are
  // settled here. The costs in the answer are the ones that count, even if they differ from the
  // foreseen ones.
  economy->ApplyCosts(result.costs, std::exchange(foreseen, {}));
  economy->ApplyRewards(result.rewards);
  ApplyRemaining(purchased.remainingPurchaseCap.get());
  co_return result;
}

}  // namespace Aldoran::Vantor::Inventory
