#pragma once
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "framework/Vantor/Inventory/BasicInventoryItem.h"
#include "framework/Vantor/Inventory/InventoryItemInstance.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Inventory {

// The items of the content document "catalog", and how many of them the player has.
//
//   co_await inventory->FetchAll();
//   if (const auto item = inventory->GetBasicItem("Crate_Harbour"))
//     if (item->GetAmount().GetForeseen() > 0) co_await item->Consume(1);
//
// The items are created when they are first needed, and follow the content. When the player logs out they are
// disposed, and the next ones know nothing of him.
//
// Containers provide one that is ready to use. Before Initialize() and after Dispose(), its calls throw
// StateError.
class VantorInventory final : public Service, public IDisposable {
 public:
  using Items = std::vector<std::shared_ptr<InventoryItem>>;

  void Initialize(InventoryServices services, std::shared_ptr<Content::VantorContent> content,
                  const std::shared_ptr<Login::VantorLogin>& login);
  void Dispose() override;
  bool IsValid() const { return _status == Status::Initialized; }

  bool Load();  // Returns false when there is no catalogue.

  // Takes the id of an item or of an instance, "item:instance". The functions for a kind of item return null
  // for another kind.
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

  // Without a category, it returns all items in the order in which the catalogue has first named them.
  Items GetItems(std::string_view category = {}, std::optional<bool> isEnabled = {});
  Items GetPurchasableItems(std::string_view category = {}, std::optional<bool> isEnabled = {});
  List<Text> GetCategories();

  // Fetches how many the player has of all items, or of one category, and how often he has purchased them.
  Task<FetchResult> FetchAll(Text category = {});
  Task<FetchResult> FetchAllPurchaseStates();

  // Takes over states that an answer of the backend includes. A complete list names everything that the
  // player has.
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
