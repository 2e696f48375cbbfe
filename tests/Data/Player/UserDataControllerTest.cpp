/*
 * Checks how wallet and inventory balances from a server answer reach the user's data, and how
 * costs are measured against them. The fixture processes one answer with 120 gold and 3 crates
 * before each test, so the expected shortfalls follow from those two numbers.
 */
#include "Data/Player/UserDataController.h"

#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "framework/Vantor/Inventory/InventoryTest.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class UserDataControllerTest : public Aldoran::Vantor::Inventory::InventoryTest {
 protected:
  UserDataControllerTest()
      : InventoryTest(R"([{"id": "crate", "metaData": {"rarity": "Epic"}}, {"id": "key"}])") {
    userData->GetServerDataDispatcher().ProcessServerResponse(
        {.walletAccounts = {{.balance = 120, .currency = "gold"}},
         .inventoryAccounts = {{.objectId = "crate", .quantity = 3}}});
  }

  // Initialised before the constructor's body, which already uses it to process the answer.
  const std::shared_ptr<UserDataController> userData =
      MakeUserData(*session, std::make_shared<SmallContent>());
};

TEST_F(UserDataControllerTest, AnswersBringTheBalancesAndItemsThatTheyName) {
  EXPECT_EQ(userData->GetSynchedBalance("gold"), 120);
  EXPECT_TRUE(userData->HasCurrency("gems"));
  // A known currency that no answer has named has no balance yet, which is not the same as a
  // balance of 0. The key's amount is unfetched in the same way.
  EXPECT_EQ(userData->GetSynchedBalance("gems"), std::nullopt);
  EXPECT_FALSE(userData->HasCurrency("shells"));
  EXPECT_EQ(Amount("crate"), 3);
  EXPECT_FALSE(inventory->GetItem("key")->GetAmount().IsFetched());
  EXPECT_EQ(UserDataUtils::GetMetaData(*inventory->GetItem("crate"))->rarity, "Epic");
}

TEST_F(UserDataControllerTest, CostsAddUpAndEveryShortfallIsTold) {
  Map<std::int32_t> missing;
  EXPECT_FALSE(UserDataUtils::CanAfford(List<Cost>{{"gold", 100, "currency"},
                                                   {"crate", 5, "inventory"},
                                                   {"gold", 50, "currency"},
                                                   {"key", 0, "inventory"},
                                                   {"shells", 1, "currency"},
                                                   {"video", 9, "ad"}},
                                        *userData, &missing));
  // Gold adds up to 150 against 120 and lacks 30, five crates against 3 lack 2, and the unknown
  // shells lack their whole amount. Zero keys lack nothing although their amount was not fetched,
  // and the ad cost is not listed.
  EXPECT_EQ(missing, (Map<std::int32_t>{{"gold", 30}, {"shells", 1}, {"crate", 2}}));

  // 150 - 30 = 120 just meets the balance. The map still holds the last shortfalls, so the call
  // has to clear it.
  EXPECT_TRUE(UserDataUtils::CanAfford(CostList{{{"gold", 150, "currency"}, {"gold", -30, "currency"}}},
                                       *userData, &missing));
  EXPECT_TRUE(missing.empty());

  std::optional<Cost> lacking;
  EXPECT_FALSE(UserDataUtils::CanAfford(Cost{"gold", 121, "currency"}, *userData, &lacking));
  EXPECT_EQ(lacking->amount, 1);
  // An exact match is enough, and success resets the shortfall that the call before left.
  EXPECT_TRUE(UserDataUtils::CanAfford(Cost{"crate", 3, "inventory"}, *userData, &lacking));
  EXPECT_FALSE(lacking);
}

}  // namespace
}  // namespace Tessarin
