#include "Data/Player/UserDataController.h"

#include "framework/Vantor/Inventory/InventoryTest.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {
namespace {

class UserDataControllerTest : public Aldoran::Vantor::Inventory::InventoryTest {
 protected:
  UserDataControllerTest() : InventoryTest(R"([{"id": "crate"}, {"id": "key"}])") {}
};

TEST_F(UserDataControllerTest, AnswersBringTheBalancesAndItemsThatTheyName) {
  const auto userData = session->GetInstance<UserDataController>();
  userData->GetServerDataDispatcher().ProcessServerResponse(
      {.walletAccounts = {{.balance = 7, .currency = "gold"}},
       .inventoryAccounts = {{.objectId = "crate", .quantity = 3}}});
  EXPECT_EQ(userData->GetWallet().GetCurrency("gold")->GetBalance().GetSynched(), 7);
  EXPECT_FALSE(userData->GetWallet().GetCurrency("gems")->GetBalance().IsFetched());
  EXPECT_EQ(Amount("crate"), 3);
  EXPECT_FALSE(inventory->GetItem("key")->GetAmount().IsFetched());
}

}  // namespace
}  // namespace Tessarin
