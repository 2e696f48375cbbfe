#include "State/Menus/ChallengeClaims.h"

#include "Data/Player/AchievementDataController.h"
#include "Data/Requests/Challenges.h"

namespace Tessarin::ChallengeClaims {

template <class TEndpoint>
static List<Reward> GetRewards(const Network::RequestOf<TEndpoint>& request) {
  const TessarinRequestResponse* answer = request.GetSuccess();
  return answer ? answer->rewards : List<Reward>();
}

Task<List<Reward>> ClaimAchievementAsync(SessionServices services,
                                         std::shared_ptr<AchievementProgress> progress,
                                         BlockInput blockInput) {
  const auto request = services.backendCore->CreateRequest<ClaimAchievementRequest>();
  request->data.body.achievementId = progress->GetAchievement().id;
  progress->IsPredictedClaimed = true;
  const engine::OnExit clearPrediction([&progress] { progress->IsPredictedClaimed = false; });
  co_await SendAsync(services, request, blockInput);
  co_return GetRewards(*request);
}

Task<List<Reward>> ClaimAllAchievementsAsync(SessionServices services, Text eventId, BlockInput blockInput) {
  const auto request = services.backendCore->CreateRequest<ClaimAllAchivementsRequest>();
  request->data.body.eventId = eventId;
  co_await SendAsync(services, request, blockInput);
  co_return GetRewards(*request);
}

}  // namespace Tessarin::ChallengeClaims
