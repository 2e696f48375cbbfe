/*
 * Claims the rewards of one achievement, or of all achievements of an event, and returns what the
 * player has got. Both functions fill a request, listen to the player's data while SendAsync
 * waits, and then let ClaimedMeanwhile choose between the backend's answer and what the data has
 * told. The listener must exist before the request is sent, or an early update would be missed.
 */
#include "State/Menus/ChallengeClaims.h"

#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Requests/Challenges.h"

namespace Tessarin::ChallengeClaims {

namespace {

// What the player's data tells as claimed while a request is under way. All its answers may get lost, and the data still
// comes to know.
class ClaimedMeanwhile : public Tracked {
 public:
  // The handler keeps a pointer to this object, so it must not be copied or moved while it
  // listens.
  explicit ClaimedMeanwhile(const SessionServices& services) {
    services.userDataController->GetAchievementDataController().OnAchievementsUpdated.add(
        this, [this](const auto&, const List<Reward>& claimed) {
          // Appends, because several updates may come during one request: two rewards and then one
          // make three.
          for (const Reward& reward : claimed) _rewards.push_back(reward);
        });
  }

  template <class TEndpoint>
  List<Reward> GetRewards(const Network::RequestOf<TEndpoint>& request) const {
    // An answer wins over the collected rewards. Adding both would count the same rewards twice.
    if (const TessarinRequestResponse* answer = request.GetSuccess()) return answer->rewards;
    // Rewards of an event that has ended meanwhile come as a message.
    const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request.GetOperation());
    // A refusal gives nothing, even if updates have named rewards. In every other failure, or when
    // the operation is of another type and the cast gives null, the collected ones count.
    return operation && operation->IsRefused() ? List<Reward>() : _rewards;
  }

 private:
  List<Reward> _rewards;
};

}  // namespace

// The parameters are values because the coroutine outlives the call. SendAsync calls blockInput
// without a check, so it must not be empty.
Task<List<Reward>> ClaimAchievementAsync(SessionServices services,
                                         std::shared_ptr<AchievementProgress> progress,
                                         BlockInput blockInput) {
  const auto request = services.backendCore->CreateRequest<ClaimAchievementRequest>();
  request->data.body.achievementId = progress->GetAchievement().id;
  progress->IsPredictedClaimed = true;
  // Clears the prediction however the coroutine ends, even if it is destroyed while it waits.
  const engine::OnExit clearPrediction([&progress] { progress->IsPredictedClaimed = false; });
  const ClaimedMeanwhile meanwhile(services);
  co_await SendAsync(services, request, blockInput);
  co_return meanwhile.GetRewards(*request);
}

// Sets no prediction, since it gets only the event's id and no progress objects.
Task<List<Reward>> ClaimAllAchievementsAsync(SessionServices services, Text eventId, BlockInput blockInput) {
  const auto request = services.backendCore->CreateRequest<ClaimAllAchivementsRequest>();
  request->data.body.eventId = eventId;
  const ClaimedMeanwhile meanwhile(services);
  co_await SendAsync(services, request, blockInput);
  co_return meanwhile.GetRewards(*request);
}

}  // namespace Tessarin::ChallengeClaims
