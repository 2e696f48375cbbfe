/*
 * Passes a server response through the dispatcher of the user data and checks that its account
 * balance reaches the wallet.
 */
#include "Data/UserDataController.h"

#include "framework/Vantor/Wallet/WalletTest.h"

namespace Tessarin {
namespace {

using UserDataControllerTest = Aldoran::Vantor::Wallet::WalletTest;

TEST_F(UserDataControllerTest, AnswersBringTheBalances) {
  const auto userData = session->GetInstance<UserDataController>();
  TessarinRequestResponse response;
  response.walletAccounts = {{.balance = 7, .currency = "gold"}};
  userData->GetServerDataDispatcher().ProcessServerResponse(response);
  EXPECT_EQ(wallet->GetCurrency("gold")->GetBalance().GetSynched(), 7);
  // The response does not mention gems, so they stay unfetched, which differs from a balance of
  // zero.
  EXPECT_FALSE(wallet->GetCurrency("gems")->GetBalance().IsFetched());
}

}  // namespace
}  // namespace Tessarin
