#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Models/Challenges.h"
#include "Data/Models/Leaderboards.h"
#include "Data/Models/Messages.h"
#include "Data/Models/SplinteredStates.h"
#include "Data/Models/StoreOffers.h"
#include "framework/Vantor/API/Models/Wallet.h"

namespace Tessarin {

// The answer to all requests of the game: the changes of the player's data. Absent members are unchanged.
// ServerDataDispatcher distributes them.
struct TessarinRequestResponse {
  struct DataStructures {
    List<ActionQueueInstance> actionQueues;
    std::optional<PlayerSplinteredState> player;
    List<CharacterSplinteredState> characters;
    std::optional<MissionInfo> missionInfo;
    List<MissionHistorySplinteredState> missionHistories;
    List<InboxMessageData> messages;
    List<AchievementProgressData> achievementProgress;
    std::optional<DailyObjectivesData> dailyObjectives;
    List<GeneratedMissionSplinteredState> generatedMissions;
    List<AdWatchedSplinteredState> ad;
    List<StoreOfferData> storeOffers;
    List<SubscriptionSplinteredState> subscriptions;
    List<WelcomeBackSplinteredState> welcomeBacks;
    std::optional<SquadMissionsSplinteredState> squadMissions;
    List<AssignmentSplinteredState> assignments;
    Map<LeaderboardScores> leaderboardScores;  // By leaderboard id.
  };

  List<Models::WalletAccount> walletAccounts;
  List<Models::Inventory> inventoryAccounts;
  Text playerName;
  DataStructures updatedData;
  DataStructures deletedData;
  List<Reward> rewards;  // What the request has given the player.
  List<Cost> costs;      // What the request has taken from the player.
};

}  // namespace Tessarin
