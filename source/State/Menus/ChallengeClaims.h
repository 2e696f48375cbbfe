#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Rewards.h"
#include "State/SessionServices.h"

namespace Tessarin {

class AchievementProgress;

// Requests for achievements and daily objectives. Only one is sent at a time, whatever the screen. Callers
// must check UserDataController::ChallengeRequestSent first.
namespace ChallengeClaims {

// Called with true at the start and with false at the end. By then its screen may have closed.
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
// Null stands for the achievements without an event.
Task<List<Reward>> ClaimAllAchievementsAsync(SessionServices services, Text eventId, BlockInput blockInput);

}  // namespace ChallengeClaims
}  // namespace Tessarin
