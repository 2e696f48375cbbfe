#pragma once
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "support/BackendTest.h"

namespace Aldoran::Vantor::Inventory {

using namespace engine;

// Base of tests with a catalogue of their own and a player at the local backend, who has what the catalogue gives
// at the beginning, and 100 gold.
class InventoryTest : public BackendTest {
 protected:
  explicit InventoryTest(const std::string& catalogue, backend::BackendSettings settings = {})
      : BackendTest(std::move(settings)) {
    backend.documents().publish(
        "1.0.0.2-1",
        {{"currency", R"({"result": [{"id": "gold", "initialBalance": 100}, {"id": "gems"}]})"}});
    Publish("1.0.0.2-2", catalogue);
    resultOf(login->Login("vantor"));
  }

  void Publish(const char* version, const std::string& catalogue) {
    backend.documents().publish(version, {{"catalog", R"({"result": )" + catalogue + "}"}});
    resultOf(content->Update({.useContentPatches = false}));
  }
  auto Amount(std::string_view id) { return inventory->GetItem(id)->GetAmount().GetForeseen(); }

  const std::shared_ptr<Container> session = Resolver::CreateContainer("Session");
  const std::shared_ptr<Login::VantorLogin> login = Resolver::GetInstance<Login::VantorLogin>();
  const std::shared_ptr<Content::VantorContent> content = session->GetInstance<Content::VantorContent>();
  const std::shared_ptr<VantorInventory> inventory = session->GetInstance<VantorInventory>();
};

}  // namespace Aldoran::Vantor::Inventory
