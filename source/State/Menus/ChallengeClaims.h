#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Rewards.h"
#include "State/SessionServices.h"

namespace Tessarin {

class AchievementProgress;

// What the player asks the backend about his achievements and daily objectives. One request at a time is on its way,
// whichever screen has sent it: UserDataController::ChallengeRequestSent says so, and callers ask it first.
namespace ChallengeClaims {

// Hears true at the start and false at the end. Its screen may have closed by then.
using BlockInput = std::function<void(bool isBlocked)>;

template <class TEndpoint>
Task<> SendAsync(SessionServices services, std::shared_ptr<Network::RequestOf<TEndpoint>> request,
                 BlockInput blockInput) {
  const auto block = [&](bool isBlocked) {
    services.userDataController->ChallengeRequestSent = isBlocked;
    blockInput(isBlocked);
  };
  block(true);
  const engine::OnExit unblock([&] { block(false); });
  co_await services.backendCore->ManagedSend(request);
}

// These return what the player has got, which is nothing when the backend refuses.
Task<List<Reward>> ClaimAchievementAsync(SessionServices services,
                                         std::shared_ptr<AchievementProgress> progress,
                                         BlockInput blockInput);
Task<List<Reward>> ClaimAllAchievementsAsync(SessionServices services, Text eventId,  // Null: of no event.
                                             BlockInput blockInput);

}  // namespace ChallengeClaims
}  // namespace Tessarin
