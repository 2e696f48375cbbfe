/*
 * Keeps the registered handlers and factories and offers each list of costs or rewards to the
 * handlers in the order of their registration. Each handler removes what it takes from a list of
 * pointers, so what remains at the end is what nobody took. Questions about amounts treat such a
 * rest as missing, and the calls that change amounts leave it out of their result. Initialize must
 * come before registration and before these calls, and nothing leads back from Dispose.
 */
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Aldoran::Vantor::Economy {

// The pointers lead into the given container, which must outlive the list and must not be resized
// while the list is in use.
template <class T>
static OperationsLeft ListOf(const T& operations) {
  OperationsLeft left;
  for (const Operation& operation : operations) left.push_back(&operation);
  return left;
}

void VantorEconomy::Initialize(std::shared_ptr<IAldoranLogger> logger) {
  // In this state EnsureValidity throws, so a disposed object can't be initialized again.
  if (_status == Status::Disposed) EnsureValidity();
  if (_status == Status::Initialized) throw StateError("VantorEconomy already initialized");
  _logger = std::move(logger);
  _status = Status::Initialized;
}

void VantorEconomy::Dispose() {
  _status = Status::Disposed;
  _handlers.clear();
  _factories.clear();
}

void VantorEconomy::EnsureValidity() const {
  if (_status == Status::Uninitialized) throw StateError("VantorEconomy isn't initialized yet");
  if (_status == Status::Disposed) throw StateError("VantorEconomy is disposed");
}

void VantorEconomy::RegisterOperationHandler(std::shared_ptr<IOperationHandler> handler) {
  EnsureValidity();
  _handlers.push_back(std::move(handler));
}

// Works in every status, and after Dispose it finds nothing. A handler that was registered twice
// stays registered once.
void VantorEconomy::UnregisterOperationHandler(const IOperationHandler& handler) {
  const auto first =
      std::ranges::find_if(_handlers, [&](const auto& other) { return other.get() == &handler; });
  if (first != _handlers.end()) _handlers.erase(first);
}

void VantorEconomy::RegisterOperationFactory(std::shared_ptr<IOperationFactory> factory) {
  EnsureValidity();
  const std::type_info& type = factory->GetHandledDataType();
  // The last factory for a payload type wins. Unregistering it later doesn't bring back the one it
  // replaced.
  _factories.insert_or_assign(type, std::move(factory));
}

void VantorEconomy::UnregisterOperationFactory(const IOperationFactory& factory) {
  std::erase_if(_factories, [&](const auto& entry) { return entry.second.get() == &factory; });
}

std::optional<bool> VantorEconomy::HasSufficientAmounts(std::span<const Cost> costs,
                                                        Temporality temporality) const {
  EnsureValidity();
  OperationsLeft left = ListOf(costs);
  std::optional<bool> result = true;
  for (const auto& handler : _handlers) {
    if (left.empty()) break;
    const auto answer = handler->HasSufficientAmounts(temporality, left, nullptr);
    // A definite no ends the search, even if an earlier handler didn't know its amounts. An empty
    // answer doesn't equal false and only makes the result unknown.
    if (answer == false) return false;
    if (!answer) result = std::nullopt;
  }
  // A cost that no handler took can't be paid, so it gives false even if the result was unknown.
  // An empty list of costs gives true.
  return left.empty() ? result : false;
}

std::optional<bool> VantorEconomy::HasSufficientAmounts(std::span<const Cost> costs,
                                                        std::vector<Cost>& missingCosts,
                                                        Temporality temporality) const {
  EnsureValidity();
  missingCosts.clear();
  OperationsLeft left = ListOf(costs);
  std::optional<bool> result = true;
  for (const auto& handler : _handlers) {
    if (left.empty()) break;
    // This tests only for an absent answer. A false isn't looked at and doesn't stop the loop,
    // because the later handlers must still add their missing costs; the final result depends on
    // missingCosts instead.
    if (!handler->HasSufficientAmounts(temporality, left, &missingCosts)) result = std::nullopt;
  }
  for (const Operation* cost : left) missingCosts.push_back(*cost->As<Cost>());
  return missingCosts.empty() ? result : false;
}

std::optional<bool> VantorEconomy::HasSufficientAmount(const Cost& cost, std::optional<Cost>& missingCost,
                                                       Temporality temporality) const {
  std::vector<Cost> missing;
  const auto answer = HasSufficientAmounts({&cost, 1}, missing, temporality);
  missingCost = missing.empty() ? std::nullopt : std::optional(missing.front());
  return answer == true && cost.GetItemType() == ItemType::Inventory ? std::nullopt : answer;
}

// Returns the operations that some handler took, in their original order. The pointers in the list
// refer to the local vector, so nothing may be erased from it before the last handler has run.
template <class T, class Call>
std::vector<T> VantorEconomy::Handle(std::vector<T> operations, const Call& call) const {
  EnsureValidity();
  OperationsLeft left = ListOf(operations);
  // Listeners to the amounts may end the session.
  for (const auto handlers = _handlers; const auto& handler : handlers) call(*handler, left);
  std::erase_if(operations,
                [&](const T& operation) { return std::ranges::find(left, &operation) != left.end(); });
  return operations;
}

std::vector<Cost> VantorEconomy::ForeseeCosts(std::vector<Cost> costs, bool foresee) const {
  return Handle(std::move(costs), [&](IOperationHandler& handler, OperationsLeft& left) {
    handler.ForeseeCosts(left, foresee);
  });
}

std::vector<Cost> VantorEconomy::ApplyCosts(std::vector<Cost> costs,
                                            const std::vector<Cost>& foreseenCosts) const {
  // One list serves all handlers, so a foreseen cost that one of them removes isn't offered to the
  // next. Handle calls each handler even when no costs are left, so foreseen costs still reach
  // them if nothing was confirmed.
  OperationsLeft foreseenLeft = ListOf(foreseenCosts);
  return Handle(std::move(costs), [&](IOperationHandler& handler, OperationsLeft& left) {
    handler.ApplyCosts(left, foreseenLeft);
  });
}

std::vector<Reward> VantorEconomy::ApplyRewards(std::vector<Reward> rewards) const {
  return Handle(std::move(rewards),
                [](IOperationHandler& handler, OperationsLeft& left) { handler.ApplyRewards(left); });
}

// A reward that no handler takes causes no error; it is just absent from the result.
std::vector<Reward> VantorEconomy::AcknowledgeRewards(std::vector<Reward> rewards) const {
  return Handle(std::move(rewards),
                [](IOperationHandler& handler, OperationsLeft& left) { handler.AcknowledgeRewards(left); });
}

}  // namespace Aldoran::Vantor::Economy
