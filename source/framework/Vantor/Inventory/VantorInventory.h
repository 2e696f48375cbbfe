#pragma once
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "framework/Vantor/Inventory/BasicInventoryItem.h"
#include "framework/Vantor/Inventory/InventoryItemInstance.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Inventory {

// The items of the content document "catalog", and what the player has of them.
//
//   co_await inventory->FetchAll();
//   if (const auto item = inventory->GetBasicItem("Crate_Harbour"))
//     if (item->GetAmount().GetForeseen() > 0) co_await item->Consume(1);
//
// The items are made when they are first asked for, and follow the content. When the player logs out, they
// end, and the next ones know nothing of him.
//
// Containers give a complete one. Before Initialize() and after Dispose() its calls throw StateError.
class VantorInventory final : public Service, public IDisposable {
 public:
  using Items = std::vector<std::shared_ptr<InventoryItem>>;

  void Initialize(InventoryServices services, std::shared_ptr<Content::VantorContent> content,
                  const std::shared_ptr<Login::VantorLogin>& login);
  void Dispose() override;
  bool IsValid() const { return _status == Status::Initialized; }

  bool Load();  // False: there is no catalogue.

  // By the id of an item, or of an instance: "item:instance". None also for one of another kind.
  std::shared_ptr<InventoryItem> GetItem(std::string_view id);
  std::shared_ptr<BasicInventoryItem> GetBasicItem(std::string_view id) {
    return std::dynamic_pointer_cast<BasicInventoryItem>(GetItem(id));
  }
  std::shared_ptr<InstanciableInventoryItem> GetInstanciableItem(std::string_view id) {
    return std::dynamic_pointer_cast<InstanciableInventoryItem>(GetItem(id));
  }
  std::shared_ptr<InventoryItemInstance> GetItemInstance(std::string_view id) {
    return std::dynamic_pointer_cast<InventoryItemInstance>(GetItem(id));
  }

  // Without a category those of all, in the order in which the catalogue first named them.
  Items GetItems(std::string_view category = {}, std::optional<bool> isEnabled = {});
  Items GetPurchasableItems(std::string_view category = {}, std::optional<bool> isEnabled = {});
  List<Text> GetCategories();

  // How many the player has of all items, or of those of one category; and how often he has purchased them.
  Task<FetchResult> FetchAll(Text category = {});
  Task<FetchResult> FetchAllPurchaseStates();

  // What answers of the backend tell beside other things. A complete list is one of all that he has.
  void ApplyFetchedStates(const List<API::Models::Inventory>& states, bool isListComplete);
  void ApplyFetchedPurchaseStates(const List<API::Models::PurchaseStatus>& states, bool isListComplete);

  Event<> OnAvailableItemsChanged;  // Raised with each new version of the content.

 private:
  enum class Status { Uninitialized, Initialized, Disposed };

  void EnsureValidity() const;
  bool LoadItems();
  void Reset();
  template <class Accept>
  Items FindItems(std::string_view category, std::optional<bool> isEnabled, const Accept& accept);
  void ApplyStates(const List<API::Models::Inventory>& states, const Items& fetchedItems,
                   bool isListComplete);

  Status _status = Status::Uninitialized;
  std::shared_ptr<InventoryServices> _services;
  std::shared_ptr<Content::VantorContent> _content;
  Ref<Login::VantorLogin> _login;

  bool _isLoaded = false;
  std::vector<std::shared_ptr<DefinitionBasedInventoryItem>> _items;
  std::map<std::string, std::shared_ptr<DefinitionBasedInventoryItem>, std::less<>> _idToItems;
};

}  // namespace Aldoran::Vantor::Inventory
