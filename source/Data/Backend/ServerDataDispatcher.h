#pragma once
#include "Data/Backend/AnswerOrder.h"

namespace Tessarin {

// Distributes the player's data in the backend's answers. Each class that keeps a kind of data on the client
// listens to its event. No event is raised for data that is absent; one is raised for an empty list.
class ServerDataDispatcher {
 public:
  // Raises the events in the order in which they are declared. The parts of the player's state (*) are an
  // exception: they are deleted only after all of them have been updated. An error of a listener ends the
  // call and is thrown to the caller.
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
  Event<const Text&> OnPlayerNameUpdated;  // The name is never blank.
  Event<const Map<LeaderboardScores>&> OnLeaderboardScoresUpdated;

 private:
  AnswerOrder _answerOrder;
};

}  // namespace Tessarin
