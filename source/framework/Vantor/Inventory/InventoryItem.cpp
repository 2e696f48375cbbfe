/*
 * Runs fetches and removals for one item against the backend and keeps its status flags in step. A
 * removal first passes local checks, then subtracts the amount in advance, sends the request and
 * either confirms the removal or takes the subtraction back. Derived classes decide how the amount
 * changes, through TakeFetched, ForeseeRemoval and ConfirmRemoval. The item can be disposed while
 * a request is running, so validity is checked again before a successful answer is applied.
 */
#include "framework/Vantor/Inventory/InventoryItem.h"

#include "engine/core/OnExit.h"
#include "framework/Vantor/API/Inventories.h"
#include "framework/Vantor/Inventory/SendForData.h"

namespace Aldoran::Vantor::Inventory {

namespace Models = API::Models;
using Economy::InventoryLocks;

void InventoryItem::EnsureValidity() const {
  if (_isDisposed) throw StateError("the item '" + GetId() + "' is disposed");
}

std::vector<Economy::Reward> InventoryItem::GetConsumptionBaseRewards() const {
  const Models::Item& definition = *GetDefinition();
  const Economy::VantorEconomy& economy = *_services->economy;
  std::vector<Economy::Reward> rewards = economy.CreateRewards(definition.consumptionCurrenciesList);
  std::ranges::copy(
      economy.CreateRewards(definition.consumptionObjectList, Economy::ModelInterpretation::Operation),
      std::back_inserter(rewards));
  std::ranges::copy(economy.CreateRewards(definition.consumptionReward), std::back_inserter(rewards));
  return rewards;
}

// The new status is stored before the event, so handlers that call GetStatus already see it. An
// equal status raises no event.
void InventoryItem::SetStatus(const InventoryItemStatus& status) {
  const InventoryItemStatus old = std::exchange(_status, status);
  if (status != old) OnStatusChanged.callAll(*this, old, status);
}

void InventoryItem::SetStatus(StatusFlag flag, bool value) {
  InventoryItemStatus status = _status;
  status.*flag = value;
  SetStatus(status);
}

void InventoryItem::BeginOperation(StatusFlag status) {
  _running.push_back(status);
  SetStatus(status, true);
}

// Needs a matching BeginOperation, since the entry to erase must exist. With two fetches running,
// the first to end leaves one entry, so the flag stays set until the second ends.
void InventoryItem::EndOperation(StatusFlag status) {
  _running.erase(std::ranges::find(_running, status));
  if (std::ranges::count(_running, status) > 0) return;
  InventoryItemStatus changed = _status;
  changed.*status = false;
  // Both flags follow the amount and not the last request: a failed fetch sets fetchFailed only if
  // the amount isn't fetched.
  if (status == &InventoryItemStatus::fetching) {
    changed.fetched = changed.fetched || _amount.IsFetched();
    changed.fetchFailed = !_amount.IsFetched();
  }
  SetStatus(changed);
}

Task<FetchResult> InventoryItem::Fetch() {
  EnsureValidity();
  if (!IsEnabled()) co_return FetchResult::CreateFailure(FetchError::ItemDisabled);
  const auto request = _services->requests.Create<API::Inventories::GetInventoryItem>(GetOverrideLocks());
  request->data.path.itemId = GetId();
  const RunningOperation fetching({Share(this)}, &InventoryItemStatus::fetching);
  const FetchResult result = co_await SendForData<FetchResult>(request);
  if (!result.success) co_return result;
  const auto& fetched = request->GetSuccess()->data->inventory;
  if (!fetched) co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  EnsureValidity();
  // The item can become disabled during the request. The fetched data is then dropped, though the
  // result still reports success.
  if (IsEnabled()) TakeFetched(*fetched);
  co_return result;
}

// Returns nullopt when a request is needed. The order of the checks matters: removing 0 succeeds
// without a request, but on a disabled item it still fails with ItemDisabled.
template <class TResult>
std::optional<TResult> InventoryItem::AnswerWithoutRequest(std::int32_t amountToRemove) const {
  using Error = typename decltype(TResult::error)::value_type;
  EnsureValidity();
  if (!IsEnabled()) return TResult::CreateFailure(Error::ItemDisabled);
  if constexpr (requires { Error::ItemNotConsumable; })
    if (!GetDefinition().IsConsumable()) return TResult::CreateFailure(Error::ItemNotConsumable);
  if (amountToRemove < 0) return TResult::CreateFailure(Error::InvalidAmount);
  if (amountToRemove == 0) return TResult::CreateSuccess();
  if (_amount.IsSufficient(amountToRemove) == false) return TResult::CreateFailure(Error::InsufficientItems);
  return std::nullopt;
}

Task<ConsumeResult> InventoryItem::Consume(std::int32_t amount) {
  if (const auto answer = AnswerWithoutRequest<ConsumeResult>(amount)) co_return *answer;
  const auto request =
      _services->requests.Create<API::Inventories::ConsumeInventoryV2>(InventoryLocks::AnyOperations());
  request->data.body = Models::InventoryConsumeBody{.objectId = GetId(), .quantity = amount};
  co_return co_await Remove<ConsumeResult>(request, &InventoryItemStatus::consuming, amount);
}

Task<DiscardResult> InventoryItem::Discard(std::int32_t amount) {
  if (const auto answer = AnswerWithoutRequest<DiscardResult>(amount)) co_return *answer;
  const auto request =
      _services->requests.Create<API::Inventories::DropInventory>(InventoryLocks::AnyOperations());
  request->data.path.itemId = GetId();
  request->data.body = Models::InventoryDropBody{.quantity = amount};
  co_return co_await Remove<DiscardResult>(request, &InventoryItemStatus::discarding, amount);
}

template <class TResult, class TRequest>
Task<TResult> InventoryItem::Remove(std::shared_ptr<TRequest> request, StatusFlag status,
                                    std::int32_t amount) {
  const RunningOperation removing({Share(this)}, status);
  bool isForeseen = true;
  // Runs on every exit, also when an exception is thrown, and before the status flag is cleared
  // because it is declared after the running operation. A disposed item gets nothing back.
  const OnExit giveBack{[&] {
    if (isForeseen && !_isDisposed) ForeseeRemoval(amount, false);
  }};
  ForeseeRemoval(amount, true);
  TResult result = co_await SendForData<TResult>(request);
  if (!result.success) co_return result;
  EnsureValidity();
  // From here ConfirmRemoval settles the foreseen amount, so giving it back as well would count it
  // twice.
  isForeseen = false;
  const auto& answer = *request->GetSuccess()->data;
  // Results with rewards take the requested amount as removed. For others the answer's quantity
  // counts: discarding 3 with an answer of 2 calls ConfirmRemoval(3, 2).
  if constexpr (requires { result.rewards; }) {
    ConfirmRemoval(amount, amount);
    result.rewards = _services->economy->CreateRewards(answer.receivedRewards);
    _services->economy->ApplyRewards(result.rewards);
  } else {
    ConfirmRemoval(amount, answer.quantity);
  }
  co_return result;
}

// Holding the items by shared pointer keeps them alive until their status is cleared, even a
// temporary instance that nothing else refers to.
RunningOperation::RunningOperation(Items items, StatusFlag status)
    : _items(std::move(items)), _status(status) {
  for (const auto& item : _items) item->BeginOperation(_status);
}
RunningOperation::~RunningOperation() {
  for (const auto& item : _items) item->EndOperation(_status);
}

}  // namespace Aldoran::Vantor::Inventory
