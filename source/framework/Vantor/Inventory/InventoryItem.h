#pragma once
#include "engine/tasks/Service.h"
#include "framework/Vantor/Core/ClientRequests.h"
#include "framework/Vantor/Economy/EconomicAmount.h"
#include "framework/Vantor/Economy/EconomyLocks.h"
#include "framework/Vantor/Economy/VantorEconomy.h"
#include "framework/Vantor/Inventory/ItemDefinition.h"
#include "framework/Vantor/Inventory/Results.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Aldoran::Vantor::Inventory {

class PurchasableItem;
class VantorInventory;

enum class InventoryItemType {
  Basic,         // The player has some number of it.
  Instanciable,  // The player has separate instances of it, each with data of its own.
  Instance,      // One instance of such an item.
};

// The operations that are running for an item.
struct InventoryItemStatus {
  bool fetching = false, fetched = false, fetchFailed = false;
  bool consuming = false, discarding = false;
  bool purchasing = false, fetchingPurchaseState = false;

  friend bool operator==(const InventoryItemStatus&, const InventoryItemStatus&) = default;
};
using StatusFlag = bool InventoryItemStatus::*;

// The services that all items use.
struct InventoryServices {
  std::shared_ptr<Economy::VantorEconomy> economy;
  std::shared_ptr<Time::VantorTime> time;
  std::shared_ptr<IAldoranLogger> logger;
  Core::ClientRequests requests;
  Ref<VantorInventory> inventory{};  // Set by the inventory itself.
};

// Something that the player can have: an item of the catalogue, or one instance of it. EconomicAmount
// explains how it is counted. Items belong to VantorInventory, which disposes them when the player logs out;
// after that their operations throw StateError.
class InventoryItem : public Service {
 public:
  virtual InventoryItemType GetType() const = 0;
  const std::string& GetId() const { return _amount.GetId(); }  // The id of an instance is "item:instance".
  const Economy::EconomicAmount& GetAmount() const { return _amount; }
  const Ref<VantorInventory>& GetInventory() const { return _services->inventory; }

  // The definition from the catalogue. An item that is no longer in it keeps its last definition and is
  // disabled: operations then return ItemDisabled.
  virtual const ItemDefinition& GetDefinition() const = 0;
  virtual bool IsEnabled() const = 0;
  virtual std::shared_ptr<PurchasableItem> GetPurchasable() const { return nullptr; }
  // Without rewards that are drawn from loot tables.
  std::vector<Economy::Reward> GetConsumptionBaseRewards() const;

  const InventoryItemStatus& GetStatus() const { return _status; }
  std::optional<double> GetLastFetchTimestamp() const { return _lastFetch; }  // Based on the backend's clock.
  std::optional<double> GetLastOperationTimestamp() const { return _lastOperation; }

  Event<InventoryItem&> OnDefinitionChanged;
  // Passes the old and the new status.
  Event<InventoryItem&, const InventoryItemStatus&, const InventoryItemStatus&> OnStatusChanged;

  virtual void Dispose() { _isDisposed = true; }
  bool IsDisposed() const { return _isDisposed; }
  void EnsureValidity() const;

  const std::shared_ptr<InventoryServices>& GetServices() const { return _services; }

 protected:
  InventoryItem(std::shared_ptr<InventoryServices> services, Economy::EconomicAmount amount)
      : _amount(std::move(amount)), _services(std::move(services)) {}

  // For an item that the player has in some number, or for one instance. Consumed or discarded items are
  // subtracted at once, and returned when the backend doesn't confirm it.
  Task<FetchResult> Fetch();
  Task<ConsumeResult> Consume(std::int32_t amount);
  Task<DiscardResult> Discard(std::int32_t amount);

  void SetStatus(StatusFlag flag, bool value);
  template <class T>
  static std::shared_ptr<T> Share(T* item) {
    return std::static_pointer_cast<T>(item->shared_from_this());
  }
  double GetTimestamp() const { return _services->time->GetEstimatedTimestamp(); }

  Economy::EconomicAmount _amount;
  std::optional<double> _lastFetch, _lastOperation;

 private:
  virtual Network::LockRegistrations GetOverrideLocks() const = 0;
  virtual void TakeFetched(const API::Models::Inventory& fetched) = 0;
  virtual void ForeseeRemoval(std::int32_t amount, bool foresee) = 0;
  virtual void ConfirmRemoval(std::int32_t foreseenAmount, std::int64_t amount) = 0;

  void SetStatus(const InventoryItemStatus& status);
  friend class RunningOperation;
  void BeginOperation(StatusFlag status);
  void EndOperation(StatusFlag status);

  template <class TResult>
  std::optional<TResult> AnswerWithoutRequest(std::int32_t amountToRemove) const;
  template <class TResult, class TRequest>
  Task<TResult> Remove(std::shared_ptr<TRequest> request, StatusFlag status, std::int32_t amount);

  std::shared_ptr<InventoryServices> _services;
  std::vector<StatusFlag> _running;  // One entry for each running operation.
  InventoryItemStatus _status;
  bool _isDisposed = false;
};

// Shows in the status of items that an operation is running, for as long as this object exists.
class [[nodiscard]] RunningOperation {
 public:
  using Items = std::vector<std::shared_ptr<InventoryItem>>;
  RunningOperation(Items items, StatusFlag status);
  RunningOperation(const RunningOperation&) = delete;
  RunningOperation& operator=(const RunningOperation&) = delete;
  ~RunningOperation();

 private:
  Items _items;
  StatusFlag _status;
};

}  // namespace Aldoran::Vantor::Inventory
