/*
 * Records an answer in the AnswerOrder and then splits it into events for the classes that keep
 * the data. Overloaded helpers raise an event for each item of a list, for an optional item that
 * is there, or once for a whole list or map that is present.
 */
#include "Data/Backend/ServerDataDispatcher.h"

#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

// type_identity_t keeps the further arguments out of the deduction, so their types come from the
// event alone.
template <class T, class... A>
void TellEach(const Event<const T&, A...>& event, const List<T>& items, std::type_identity_t<A>... more) {
  for (const T& item : items) event(item, more...);
}
template <class T, class... A>
void TellEach(const Event<const T&, A...>& event, const std::optional<T>& item,
              std::type_identity_t<A>... more) {
  if (item) event(*item, more...);
}
template <class T>
void TellAll(const Event<const T&>& event, const T& items) {
  // Tests for presence, not for content: an empty list that was sent must still reach the
  // listeners, which may have to clear theirs.
  if (items.present()) event(items);
}

}  // namespace

void ServerDataDispatcher::ProcessServerResponse(const TessarinRequestResponse& response) {
  // Counted before any event, so the answer is on record even if a listener throws.
  _answerOrder.Add(response);
  // The names are bound by position and must follow the order of the response's members.
  const auto& [walletAccounts, inventoryAccounts, playerName, updated, deleted, rewards, costs] = response;

  TellEach(OnActionQueueUpdated, updated.actionQueues);
  TellAll(OnWalletAccountsUpdated, walletAccounts);
  TellAll(OnInventoryAccountsUpdated, inventoryAccounts);

  TellEach(OnCharacterUpdated, updated.characters);
  TellEach(OnPlayerUpdated, updated.player, rewards);
  TellEach(OnMissionHistoryUpdated, updated.missionHistories);
  TellEach(OnGeneratedMissionUpdated, updated.generatedMissions);
  TellEach(OnAdWatchedUpdated, updated.ad);
  TellEach(OnWelcomeBackUpdated, updated.welcomeBacks);
  TellEach(OnSquadMissionsUpdated, updated.squadMissions);
  TellEach(OnSubscriptionUpdated, updated.subscriptions);
  TellEach(OnAssignmentUpdated, updated.assignments);

  TellEach(OnCharacterDeleted, deleted.characters);
  TellEach(OnGeneratedMissionDeleted, deleted.generatedMissions);
  TellEach(OnAdWatchedDeleted, deleted.ad);
  TellEach(OnWelcomeBackDeleted, deleted.welcomeBacks);
  TellEach(OnSquadMissionsDeleted, deleted.squadMissions);
  TellEach(OnSubscriptionDeleted, deleted.subscriptions);
  TellEach(OnAssignmentDeleted, deleted.assignments);

  TellEach(OnMissionInfoUpdated, updated.missionInfo);
  TellAll(OnMessagesUpdated, updated.messages);
  TellAll(OnMessagesDeleted, deleted.messages);
  TellAll(OnAchievementsUpdated, updated.achievementProgress);
  // Deleted objectives have no event of their own. They go first, so that the updated ones are
  // what listeners hear last.
  TellEach(OnDailyObjectivesUpdated, deleted.dailyObjectives, rewards);
  TellEach(OnDailyObjectivesUpdated, updated.dailyObjectives, rewards);
  TellAll(OnStoreOffersUpdated, updated.storeOffers);
  if (!isBlank(playerName)) OnPlayerNameUpdated(playerName);
  TellAll(OnLeaderboardScoresUpdated, updated.leaderboardScores);
}

}  // namespace Tessarin
