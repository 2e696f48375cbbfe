/*
 * Gives tests both sides of a balance, one read straight from the backend's player and one
 * computed from the game's own wallet.
 */
#include "support/SessionTest.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "Data/Rules/UserDataUtils.h"
#include "backend/game/Player.h"

namespace Tessarin {

void SessionTest::fetchPlayerData() {
  const auto& core = services().backendCore;
  // A failed ASSERT leaves only this method, so the calling test goes on.
  ASSERT_TRUE(waitFor(core->ManagedSend(core->CreateRequest<FullDataRequest>())));
}

std::int32_t SessionTest::ownedOf(std::string_view currency) {
  std::int32_t balance = 0;
  backend.withPlayer(userId(), [&](const backend::game::Player& player) {
    // A currency without a balance counts as 0.
    balance = player.GetSynchedBalance(currency).value_or(0);
  });
  return balance;
}

std::int32_t SessionTest::foreseenBalance(std::string_view currency) {
  return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), currency);
}

}  // namespace Tessarin
