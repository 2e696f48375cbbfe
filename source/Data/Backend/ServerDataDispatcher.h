#pragma once
#include "Data/Backend/AnswerOrder.h"

namespace Tessarin {

// Hands out what the backend says about the player. Whoever keeps a kind of data on the client listens to its
// events. What an answer doesn't speak of is not told; a list that is there but empty is.
class ServerDataDispatcher {
 public:
  // Tells everything in the order of the events below; only the parts of the player's state (*) are deleted after
  // all of them have been updated, and those in their order again. An error of a listener ends it there and
  // reaches the caller.
  void ProcessServerResponse(const TessarinRequestResponse& response);
  const AnswerOrder& GetAnswerOrder() const { return _answerOrder; }

  Event<const ActionQueueInstance&> OnActionQueueUpdated;
  Event<const List<Models::WalletAccount>&> OnWalletAccountsUpdated;
  Event<const List<Models::Inventory>&> OnInventoryAccountsUpdated;

  Event<const CharacterSplinteredState&> OnCharacterUpdated, OnCharacterDeleted;                       // *
  Event<const PlayerSplinteredState&, const List<Reward>&> OnPlayerUpdated;                            // *
  Event<const MissionHistorySplinteredState&> OnMissionHistoryUpdated;                                 // *
  Event<const GeneratedMissionSplinteredState&> OnGeneratedMissionUpdated, OnGeneratedMissionDeleted;  // *
  Event<const AdWatchedSplinteredState&> OnAdWatchedUpdated, OnAdWatchedDeleted;                       // *
  Event<const WelcomeBackSplinteredState&> OnWelcomeBackUpdated, OnWelcomeBackDeleted;                 // *
  Event<const SquadMissionsSplinteredState&> OnSquadMissionsUpdated, OnSquadMissionsDeleted;           // *
  Event<const SubscriptionSplinteredState&> OnSubscriptionUpdated, OnSubscriptionDeleted;              // *
  Event<const AssignmentSplinteredState&> OnAssignmentUpdated, OnAssignmentDeleted;                    // *

  Event<const MissionInfo&> OnMissionInfoUpdated;
  Event<const List<InboxMessageData>&> OnMessagesUpdated, OnMessagesDeleted;
  Event<const List<AchievementProgressData>&> OnAchievementsUpdated;
  // Raised first with the deleted objectives.
  Event<const DailyObjectivesData&, const List<Reward>&> OnDailyObjectivesUpdated;
  Event<const List<StoreOfferData>&> OnStoreOffersUpdated;
  Event<const Text&> OnPlayerNameUpdated;  // Never a blank one.
  Event<const Map<LeaderboardScores>&> OnLeaderboardScoresUpdated;

 private:
  AnswerOrder _answerOrder;
};

}  // namespace Tessarin
