/*
 * Converts currencies for a new guest and checks the balances, both in the answer and when fetched
 * afterwards. The refused conversions run on the wallet that the first one has left, so their
 * amounts depend on it.
 */
#include "backend/Wallets.h"

#include "backend/Accounts.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

class WalletsTest : public BackendTest {
 protected:
  WalletsTest() { ask<API::Auth::GuestLogin>(); }

  auto fetch(const Text& currency) {
    return *ask<API::Wallet::GetAccount>([&](auto& asked) {
              asked.path.currencyName = currency;
            })->GetSuccess();
  }
  auto convert(const Models::WalletConvertBody& body) {
    return ask<API::Wallet::ConvertFundsV2>([&](auto& asked) { asked.body = body; });
  }
};

TEST_F(WalletsTest, KeepsWhatWasConverted) {
  const auto accounts = convert({"HC", 10, "SC"});
  EXPECT_EQ(accounts->GetSuccess()->originWallet->balance, 40);
  EXPECT_EQ(accounts->GetSuccess()->targetWallet->balance, 750);
  EXPECT_EQ(fetch("HC").balance, 40);

  // 41 HC is one more than the 40 that are left. SC and HC both exist but have no rate in this
  // direction, which gives another message than a currency nobody knows.
  const struct {
    Models::WalletConvertBody body;
    int status;
    std::string message;
  } refused[] = {
      {{"HC", 41, "SC"}, 409, "there is too little of HC"},
      {{"HC", -1, "SC"}, 400, "a conversion needs an amount above 0"},
      {{"SC", 1, "HC"}, 404, "Conversion data not found"},
      {{"SC", 1, "Shells"}, 404, "Currency not found"},
  };
  for (const auto& [body, status, message] : refused) {
    const auto request = convert(body);
    EXPECT_EQ(request->GetOperation()->GetResponseCode(), status);
    EXPECT_EQ(request->response.Get<Models::Error>()->message, message);
  }
  // None of the refused conversions has changed the balance.
  EXPECT_EQ(fetch("SC").balance, 750);
}

}  // namespace
}  // namespace backend
