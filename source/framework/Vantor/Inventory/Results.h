#pragma once
#include "framework/Vantor/Core/VantorResult.h"
#include "framework/Vantor/Economy/Operation.h"

// The results of operations on the inventory and its items.
namespace Aldoran::Vantor::Inventory {

enum class FetchError { ItemDisabled, InvalidResponse };
struct FetchResult : Core::SimpleVantorResult<FetchResult, FetchError> {};

enum class ConsumeError {
  InvalidAmount,
  InsufficientItems,
  ItemNotConsumable,
  ItemDisabled,
  InvalidResponse
};
struct ConsumeResult : Core::SimpleVantorResult<ConsumeResult, ConsumeError> {
  std::vector<Economy::Reward> rewards;
};

enum class DiscardError { InvalidAmount, InsufficientItems, ItemDisabled, InvalidResponse };
struct DiscardResult : Core::SimpleVantorResult<DiscardResult, DiscardError> {};

enum class PurchaseError {
  InvalidAmount,
  UnaffordableCost,
  ItemDisabled,
  InvalidResponse,
  PurchaseCapReached
};
struct PurchaseResult : Core::SimpleVantorResult<PurchaseResult, PurchaseError> {
  std::vector<Economy::Cost> costs;
  std::vector<Economy::Reward> rewards;
};

}  // namespace Aldoran::Vantor::Inventory
