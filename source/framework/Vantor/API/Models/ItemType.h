#pragma once

namespace Aldoran::Vantor::API::Models {

// The kind of thing that the id of a reward or cost names.
struct ItemType {
  static constexpr std::string_view Currency = "currency";
  static constexpr std::string_view Inventory = "inventory";
  static constexpr std::string_view InventoryItem = "inventoryItem";
  static constexpr std::string_view WalletTier = "walletTier";

  static constexpr bool IsCurrency(std::string_view type) { return type == Currency; }
  static constexpr bool IsInventory(std::string_view type) {
    return type == Inventory || type == InventoryItem;
  }
  static constexpr bool IsCurrencyTier(std::string_view type) { return type == WalletTier; }
};

}  // namespace Aldoran::Vantor::API::Models
