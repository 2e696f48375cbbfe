#pragma once
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "support/ContentTest.h"

namespace Aldoran::Vantor::Inventory {

using namespace engine;

// Base of tests with a catalogue of their own and a player at the local backend, who has what the catalogue gives
// at the beginning, and 100 gold.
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
