/*
 * Publishes four currencies, loads them as content and logs a player in, so that each derived test
 * starts with a known wallet that is not yet fetched. Tests that fetch or convert rely on the
 * rates, balances and refill given here.
 */
#pragma once
#include "framework/Vantor/Economy/VantorEconomy.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/ContentTest.h"

namespace Aldoran::Vantor::Wallet {

// Base of tests with a player on the local backend who has some currencies.
class WalletTest : public engine::ContentTest {
 protected:
  WalletTest()
      : ContentTest({{"currency", R"([
          {"id": "gems", "initialBalance": 50,
           "conversionData": [{"currency": "gold", "rate": 25}, {"currency": "shells", "rate": 1}]},
          {"id": "gold", "initialBalance": 500},
          {"id": "energy", "initialBalance": 10, "conversionData": [{"currency": "gold", "rate": 1}],
           "refill": {"amountPerPeriod": 1, "periodInSec": 100, "maxAmount": 10},
           "tiers": [{}, {"refill": {"maxAmount": 20}}]},
          {"id": "shells", "disabled": true}])"}}) {
    resultOf(content->Update({.useContentPatches = false}));
    resultOf(login->Login("vantor"));
  }

  // These members are initialized before the constructor's body runs, which is why it can already
  // use login. The wallet is thus taken from the session before the player logs in.
  const std::shared_ptr<Login::VantorLogin> login = Resolver::GetInstance<Login::VantorLogin>();
  const std::shared_ptr<Time::VantorTime> time = Resolver::GetInstance<Time::VantorTime>();
  const std::shared_ptr<VantorWallet> wallet = session->GetInstance<VantorWallet>();
};

}  // namespace Aldoran::Vantor::Wallet
