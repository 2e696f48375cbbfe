#include "framework/Vantor/Inventory/VantorInventory.h"

#include "engine/text/Unicode.h"
#include "framework/Vantor/API/Inventories.h"
#include "framework/Vantor/API/Purchases.h"
#include "framework/Vantor/Inventory/InstancesModification.h"
#include "framework/Vantor/Inventory/PurchasableItem.h"
#include "framework/Vantor/Inventory/PurchaseStateLocks.h"
#include "framework/Vantor/Inventory/SendForData.h"

namespace Aldoran::Vantor::Inventory {

namespace Models = API::Models;
using Economy::InventoryLocks;

void VantorInventory::Initialize(InventoryServices services, std::shared_ptr<Content::VantorContent> content,
                                 const std::shared_ptr<Login::VantorLogin>& login) {
  if (_status == Status::Disposed) EnsureValidity();
  if (_status == Status::Initialized) throw StateError("VantorInventory already initialized");
  _services = std::make_shared<InventoryServices>(std::move(services));
  _services->inventory = this;
  _content = std::move(content);
  _login = login.get();
  _content->OnUpdated.add(this, [this](auto, const auto&, const auto&) {
    if (_isLoaded) LoadItems();
    OnAvailableItemsChanged.callAll();
  });
  if (_login) _login->OnLoggedOut.add(this, [this](const Text&) { Reset(); });
  _status = Status::Initialized;
}

void VantorInventory::Dispose() {
  if (std::exchange(_status, Status::Disposed) != Status::Initialized) return;
  _content->OnUpdated.remove(this);
  if (_login) _login->OnLoggedOut.remove(this);
  Reset();
}

void VantorInventory::EnsureValidity() const {
  if (_status == Status::Uninitialized) throw StateError("VantorInventory isn't initialized yet");
  if (_status == Status::Disposed) throw StateError("VantorInventory is disposed");
}

bool VantorInventory::Load() {
  EnsureValidity();
  return _isLoaded || LoadItems();
}

bool VantorInventory::LoadItems() {
  const auto* catalogue = _content->TryGetContent<List<Models::Item>>("catalog");
  if (!catalogue) return false;
  _isLoaded = true;
  const List<Models::Item> definitions = *catalogue;  // the items' listeners may have the document replaced
  auto withdrawn = _idToItems;
  for (const Models::Item& definition : definitions) {
    withdrawn.erase(definition.id);
    auto shared = std::make_shared<const ItemDefinition>(definition);
    auto& item = _idToItems[definition.id];
    if (item) {
      item->SetDefinition(std::move(shared));
      continue;
    }
    if (definition.initialCustomData.isNull())
      item = std::make_shared<BasicInventoryItem>(_services, std::move(shared));
    else
      item = std::make_shared<InstanciableInventoryItem>(_services, std::move(shared));
    _items.push_back(item);
  }
  for (const auto& [id, item] : withdrawn) item->SetDefinition(nullptr);
  return true;
}

void VantorInventory::Reset() {
  _services->requests.AbortAll();
  _isLoaded = false;
  _idToItems.clear();
  for (const auto items = std::exchange(_items, {}); const auto& item : items) item->Dispose();
}

std::shared_ptr<InventoryItem> VantorInventory::GetItem(std::string_view id) {
  Load();
  const auto find = [&](std::string_view itemId) {
    const auto found = _idToItems.find(itemId);
    return found == _idToItems.end() ? nullptr : found->second;
  };
  const auto instance = InstanceId::TryParse(id);
  if (!instance) return find(id);
  const auto item = std::dynamic_pointer_cast<InstanciableInventoryItem>(find(instance->instanciableId));
  return item ? item->GetInstance(instance->instanceId) : nullptr;
}

template <class Accept>
VantorInventory::Items VantorInventory::FindItems(std::string_view category, std::optional<bool> isEnabled,
                                                  const Accept& accept) {
  Load();
  Items found;
  for (const auto& item : _items)
    if (item->IsEnabled() == isEnabled.value_or(item->IsEnabled()) &&
        (isBlank(category) || item->GetDefinition().IsIn(category)) && accept(*item))
      found.push_back(item);
  return found;
}

VantorInventory::Items VantorInventory::GetItems(std::string_view category, std::optional<bool> isEnabled) {
  return FindItems(category, isEnabled, [](const InventoryItem&) { return true; });
}
VantorInventory::Items VantorInventory::GetPurchasableItems(std::string_view category,
                                                            std::optional<bool> isEnabled) {
  return FindItems(category, isEnabled,
                   [](const InventoryItem& item) { return item.GetPurchasable() != nullptr; });
}

static List<Text> GetCategoriesOf(const VantorInventory::Items& items) {
  List<Text> categories = noItems;
  for (const auto& item : items)
    for (const Text& category : item->GetDefinition()->categories)
      if (std::ranges::count(categories, category) == 0) categories.push_back(category);
  return categories;
}
List<Text> VantorInventory::GetCategories() { return GetCategoriesOf(GetItems()); }

static VantorInventory::Items WithInstances(VantorInventory::Items items) {
  for (std::size_t i = 0, count = items.size(); i < count; ++i)
    if (const auto item = std::dynamic_pointer_cast<InstanciableInventoryItem>(items[i]))
      std::ranges::copy(item->GetInstances(), std::back_inserter(items));
  return items;
}

Task<FetchResult> VantorInventory::FetchAll(Text category) {
  const Items items = GetItems(category, true);
  if (items.empty()) co_return FetchResult::CreateSuccess();
  // An item of the category may be in others, too.
  const auto request = _services->requests.Create<API::Inventories::InventoryGet>(
      isBlank(category) ? InventoryLocks::AnyOverrides()
                        : InventoryLocks::SpecificCategoryOverrides(GetCategoriesOf(GetItems(category))));
  if (!isBlank(category)) request->data.query.category = category;
  const RunningOperation fetching(WithInstances(items), &InventoryItemStatus::fetching);
  const FetchResult result = co_await SendForData<FetchResult>(request);
  if (!result.success) co_return result;
  const auto& page = *request->GetSuccess()->data;
  if (!page.inventory.present()) co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  EnsureValidity();
  ApplyStates(page.inventory, items, !page.nextPage);
  co_return result;
}

void VantorInventory::ApplyFetchedStates(const List<Models::Inventory>& states, bool isListComplete) {
  ApplyStates(states, GetItems({}, true), isListComplete);
}

void VantorInventory::ApplyStates(const List<Models::Inventory>& states, const Items& fetchedItems,
                                  bool isListComplete) {
  using enum InstancesModification::Mode;
  std::map<std::string, std::shared_ptr<BasicInventoryItem>, std::less<>> basicItems;
  std::map<std::string, InstancesModification, std::less<>> modifications;
  for (const auto& item : fetchedItems) {
    if (auto basic = std::dynamic_pointer_cast<BasicInventoryItem>(item))
      basicItems[item->GetId()] = std::move(basic);
    else if (const auto instanciable = std::dynamic_pointer_cast<InstanciableInventoryItem>(item))
      modifications.try_emplace(item->GetId(), *instanciable, isListComplete ? FullFetch : PartialFetch);
  }
  std::set<std::string_view> told;
  for (const Models::Inventory& state : states) {  // of several for one item the last one counts
    if (const auto id = InstanceId::TryParse(state.objectId)) {
      const auto modification = modifications.find(id->instanciableId);
      if (modification != modifications.end()) modification->second.ApplyFetched(id->instanceId, state);
    } else if (const auto item = basicItems.find(state.objectId.view()); item != basicItems.end()) {
      item->second->ApplyFetchedState(state.quantity);
      told.insert(item->first);
    }
  }
  for (auto& [id, modification] : modifications) modification.Apply();
  if (!isListComplete) return;
  for (const auto& [id, item] : basicItems)
    if (!told.contains(id)) item->ApplyFetchedState(0);
}

Task<FetchResult> VantorInventory::FetchAllPurchaseStates() {
  const Items items = GetItems({}, true);
  if (items.empty()) co_return FetchResult::CreateSuccess();
  const auto request =
      _services->requests.Create<API::Purchases::PurchaseStatuses>(PurchaseStateLocks::AnyOverrides());
  const RunningOperation fetching(items, &InventoryItemStatus::fetchingPurchaseState);
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  if (!result.success) co_return result;
  const auto& statuses = request->GetSuccess()->list;
  if (!statuses.present()) co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  items.front()->EnsureValidity();  // the player may have logged out meanwhile
  ApplyFetchedPurchaseStates(statuses, true);
  co_return result;
}

void VantorInventory::ApplyFetchedPurchaseStates(const List<Models::PurchaseStatus>& states,
                                                 bool isListComplete) {
  for (const Models::PurchaseStatus& state : states) {
    const auto item = GetItem(state.itemId);
    const auto purchasable = item ? item->GetPurchasable() : nullptr;
    if (purchasable && purchasable->GetPurchaseCap())
      purchasable->ApplyPurchaseState(state.count, state.expireAt);
  }
  if (!isListComplete) return;
  for (const auto& item : GetPurchasableItems({}, true)) {
    const auto purchasable = item->GetPurchasable();
    if (const auto& cap = purchasable->GetPurchaseCap(); cap && !cap->count)
      purchasable->ApplyPurchaseState(0, 0);
  }
}

}  // namespace Aldoran::Vantor::Inventory
