#pragma once
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "support/ContentTest.h"

namespace Aldoran::Vantor::Inventory {

using namespace engine;

// Base of tests with their own catalogue and a player on the local backend. The player has 100 gold and the
// items that the catalogue gives to new players.
class InventoryTest : public ContentTest {
 protected:
  explicit InventoryTest(const std::string& catalogue, backend::BackendSettings settings = {})
      : ContentTest({{"currency", R"([{"id": "gold", "initialBalance": 100}, {"id": "gems"}])"},
                     {"catalog", catalogue}},
                    std::move(settings)) {
    resultOf(content->Update({.useContentPatches = false}));
    resultOf(login->Login("vantor"));
  }

  auto Amount(std::string_view id) { return inventory->GetItem(id)->GetAmount().GetForeseen(); }

  const std::shared_ptr<Login::VantorLogin> login = Resolver::GetInstance<Login::VantorLogin>();
  const std::shared_ptr<VantorInventory> inventory = session->GetInstance<VantorInventory>();
};

}  // namespace Aldoran::Vantor::Inventory
