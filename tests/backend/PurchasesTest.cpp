/*
 * Buys, drops and counts items of a small catalog that the fixture publishes before it logs a
 * guest in. Each refusal is checked by status and message, and a later purchase or count shows
 * what the earlier request left behind. The tests rely on the guest's starting balance, which
 * covers two hats for 200 SC but not a ship for 501.
 */
#include "backend/Purchases.h"

#include "framework/Vantor/API/Auth.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

class PurchasesTest : public BackendTest {
 protected:
  PurchasesTest() {
    backend.documents().publish("1.0.0.2-1", {{"catalog", R"({"result": [
      {"id": "hat", "purchasable": true, "defaultCost": [{"currencyId": "SC", "price": 100}],
       "purchaseCap": {"limit": 2, "cooldown": 60}},
      {"id": "ship", "purchasable": true, "defaultCost": [{"currencyId": "SC", "price": 501}]},
      {"id": "box", "purchasable": true, "consumable": true, "defaultCost": [{"currencyId": "SC", "price": 500}],
       "consumptionObjectList": [{"objectId": "gone", "quantity": 1}]},
      {"id": "badge", "initialQuantity": 1}]})"}});
    ask<API::Auth::GuestLogin>();
  }

  auto purchase(const Text& item, const Models::PurchasePost& wanted) {
    return ask<API::Purchases::Purchase>([&](auto& asked) {
      asked.path.objectId = item;
      asked.body = wanted;
    });
  }
  // The badge has no purchase cap; the hat is asked for first and read from the first place in the
  // list.
  std::int64_t remainingHats() {
    return ask<API::Purchases::PurchaseRemaining>([](auto& asked) { asked.query.itemIds = "hat,badge"; })
        ->GetSuccess()
        ->list[0]
        .remaining;
  }
};

TEST_F(PurchasesTest, RefusesWhatCannotBeHad) {
  const struct {
    const char* item;
    Models::PurchasePost wanted;
    int status;
    // The three hats are refused for the limit of 2, before their price of 300 matters.
    std::string message;
  } cases[] = {
      {"hat", {0, "SC"}, 400, "Amount should be positive"},
      {"hat", {1, "HC"}, 400, "hat isn't sold for HC"},
      {"hat", {3, "SC"}, 400, "the purchase limit is reached"},
      {"badge", {1, "SC"}, 400, "badge isn't sold for SC"},
      {"ship", {1, "SC"}, 409, "Not enough balance"},
      {"boat", {1, "SC"}, 404, "Item not found"},
  };
  for (const auto& [item, wanted, status, message] : cases) {
    const auto request = purchase(item, wanted);
    EXPECT_EQ(request->GetOperation()->GetResponseCode(), status);
    EXPECT_EQ(request->response.Get<Models::Error>()->message, message);
  }
  // The guest owns one badge from its initialQuantity: dropping 0 is invalid, 2 is too many, 1
  // works, and then there is none left to drop.
  for (const auto& [quantity, status] : {std::pair{0, 400}, {2, 409}, {1, 200}, {1, 409}}) {
    const auto request = ask<API::Inventories::DropInventory>([&](auto& asked) {
      asked.path.itemId = "badge";
      asked.body = Models::InventoryDropBody{quantity};
    });
    EXPECT_EQ(request->GetOperation()->GetResponseCode(), status);
  }
}

TEST_F(PurchasesTest, OneWithABrokenRewardIsNotPaid) {
  const auto request = ask<API::Purchases::PurchaseWithConsume>([](auto& asked) {
    asked.path.objectId = "box";
    asked.body = Models::PurchasePost{1, "SC"};
  });
  // The box holds an object that the catalog doesn't know, so opening it fails after the item
  // itself was found.
  EXPECT_EQ(request->GetOperation()->GetResponseCode(), 404);
  // The hat can still be paid, which a charge of 500 for the box would have put at risk.
  EXPECT_TRUE(purchase("hat", {1, "SC"})->GetSuccess());
}

TEST_F(PurchasesTest, TheLimitCountsForOnePeriod) {
  EXPECT_TRUE(purchase("hat", {2, "SC"})->GetSuccess());
  EXPECT_EQ(remainingHats(), 0);
  // The offset is in seconds, so 61 is just past the cooldown of 60 and both hats can be bought
  // again.
  core->SetSessionHeader("DEVICE-TIME-OFFSET", "61");
  EXPECT_EQ(remainingHats(), 2);
}

}  // namespace
}  // namespace backend
