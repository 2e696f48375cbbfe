#pragma once
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Inventory/InstancesModification.h"
#include "framework/Vantor/Inventory/PurchasableItem.h"
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "support/BackendTest.h"
#include "support/TemporaryFolder.h"

namespace Aldoran::Vantor::Inventory {

using namespace engine;

struct CatalogueFolder {
  explicit CatalogueFolder(const std::string& catalogue) {
    Files::write(catalogueFolder / "catalog.json", R"({"result": )" + catalogue + "}");
    Files::write(catalogueFolder / "currency.json",
                 R"({"result": [{"id": "gold", "initialBalance": 100}, {"id": "gems"}]})");
  }
  TemporaryFolder catalogueFolder;
};

// Base of tests with a catalogue of their own and a player at the local backend, who has nothing but what
// the catalogue gives at the beginning.
class InventoryTest : protected CatalogueFolder, public BackendTest {
 protected:
  explicit InventoryTest(const std::string& catalogue)
      : CatalogueFolder(catalogue), BackendTest({.documents = catalogueFolder.path}) {
    Resolver::RegisterInstance<Content::IContentUpdateController>(std::make_shared<Controller>());
    ask<API::Auth::GuestLogin>();
    content = session->GetInstance<Content::VantorContent>();
    EXPECT_EQ(resultOf(content->Update({.useContentPatches = false})), Content::UpdateResult::Updated);
    inventory = session->GetInstance<VantorInventory>();
  }

  void Publish(const std::string& catalogue) {
    backend.documents().publish("1.0.0.2-5", {{"catalog", R"({"result": )" + catalogue + "}"}});
    EXPECT_EQ(resultOf(content->Update({.useContentPatches = false})), Content::UpdateResult::Updated);
  }
  auto Amount(std::string_view id) { return inventory->GetItem(id)->GetAmount().GetForeseen(); }

  const std::shared_ptr<Container> session = Resolver::CreateContainer("Session");
  std::shared_ptr<Content::VantorContent> content;
  std::shared_ptr<VantorInventory> inventory;

 private:
  struct Controller : Service, Content::IContentUpdateController {
    Text GetBaseContentVersion() const override { return {}; }
    std::optional<Content::Version> SelectLatestContentVersion(
        const std::optional<Content::Version>&, const Map<Content::Version>& available) const override {
      return available.end()[-1].value;
    }
    std::optional<bool> IsContentVersionValid(const Content::Version&) const override { return true; }
    List<Text> GetRequiredContentTypes() const override { return {"catalog", "currency"}; }
    Task<Content::SegmentationRouteType> FetchSegmentationRouteAsync(
        std::shared_ptr<Core::VantorCore>) override {
      co_return Content::SegmentationRouteType::Vantor;
    }
  };
};

}  // namespace Aldoran::Vantor::Inventory
