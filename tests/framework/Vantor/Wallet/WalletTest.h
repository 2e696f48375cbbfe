#pragma once
#include "framework/Vantor/Economy/VantorEconomy.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/BackendTest.h"

namespace Aldoran::Vantor::Wallet {

// Base of tests with a player at the local backend, who has some currencies.
class WalletTest : public engine::BackendTest {
 protected:
  WalletTest() {
    Publish("1.0.0.2-1", R"(
      {"id": "gems", "initialBalance": 50,
       "conversionData": [{"currency": "gold", "rate": 25}, {"currency": "shells", "rate": 1}]},
      {"id": "gold", "initialBalance": 500},
      {"id": "energy", "initialBalance": 10, "conversionData": [{"currency": "gold", "rate": 1}],
       "refill": {"amountPerPeriod": 1, "periodInSec": 100, "maxAmount": 10}},
      {"id": "shells", "disabled": true})");
    resultOf(login->Login("vantor"));
  }

  void Publish(const char* version, const std::string& currencies) {
    backend.documents().publish(version, {{"currency", R"({"result": [)" + currencies + "]}"}});
    resultOf(session->GetInstance<Content::VantorContent>()->Update({.useContentPatches = false}));
  }

  const std::shared_ptr<Container> session = Resolver::CreateContainer("Session");
  const std::shared_ptr<Login::VantorLogin> login = Resolver::GetInstance<Login::VantorLogin>();
  const std::shared_ptr<Time::VantorTime> time = Resolver::GetInstance<Time::VantorTime>();
  const std::shared_ptr<VantorWallet> wallet = session->GetInstance<VantorWallet>();
};

}  // namespace Aldoran::Vantor::Wallet
