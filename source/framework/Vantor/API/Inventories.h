#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Inventories.h"

namespace Aldoran::Vantor::API::Inventories {

struct InventoryGet {
  static constexpr Endpoint endpoint{Get, "/inventories"};
  using Success = Models::InventoryGet;
  struct Query {
    std::optional<std::int32_t> page;
    std::optional<std::int32_t> limit;
    Text category;
  } query;
};

struct GetInventoryItem {
  static constexpr Endpoint endpoint{Get, "/inventories/{itemId}"};
  using Success = Models::InventoryGetByItemId;
  struct Path {
    Required<Text> itemId;
  } path;
};

struct DropInventory {
  static constexpr Endpoint endpoint{Put, "/inventories/{itemId}"};
  using Success = Models::InventoryDrop;
  struct Path {
    Required<Text> itemId;
  } path;
  Shared<Models::InventoryDropBody> body;
};

struct ConsumeInventoryV2 {
  static constexpr Endpoint endpoint{Post, "/inventories/consume/v2"};
  using Success = Models::InventoryConsumeV2;
  Shared<Models::InventoryConsumeBody> body;
};

struct ConsumeInventory {
  static constexpr Endpoint endpoint{Post, "/inventories/consume"};
  using Success = Models::InventoryConsume;
  Shared<Models::InventoryConsumeBody> body;
};

struct GiftInventory {
  static constexpr Endpoint endpoint{Post, "/inventories/gift"};
  using Success = Models::InventoryGift;
  Shared<Models::InventoryGiftBody> body;
};

}  // namespace Aldoran::Vantor::API::Inventories
