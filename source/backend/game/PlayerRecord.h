#pragma once
#include "Data/Models/TessarinRequestResponse.h"
#include "GameData/StoreOffers.h"

// The game's own rules on the local backend. Read Game.h first.
namespace backend::game {

using namespace Tessarin;

// The mission that was started last and has not been reported yet.
struct MissionRun {
  MissionInfo info;
  Text period;  // The key of the history that it counts for.
};

// What an advert may multiply after a victory, once.
struct Winnings {
  Text offerId;
  Cost currency;
};

// The player's part in one occurrence of a live event. Dates are Unix seconds.
struct EventRecord {
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  bool hasJoined = false;  // It was open to the player while it ran.
  bool isSettled = false;  // It is over, and its rewards were sent.
  bool wasTriggered = false;
};

// All that the game knows of a player, beside the wallet and the inventory.
struct PlayerRecord {
  std::int64_t seed = 0;  // The seed of the next random numbers.
  Text name;              // "Rex#1234"; absent until the player chooses one
  PlayerSplinteredState progress;
  Map<CharacterSplinteredState> characters;    // By definition id.
  Map<AssignmentSplinteredState> assignments;  // By the character's object id.

  Map<MissionHistorySplinteredState> histories;  // By mission id, as are the next two.
  Map<GeneratedMissionSplinteredState> generatedMissions;
  Map<std::int64_t> generatedUntil;  // Unix seconds; 0: for ever
  List<Text> notWonYet;              // Difficulties that keep their room until it is won.
  std::optional<MissionRun> run;
  std::optional<Winnings> winnings;

  Map<ActionQueueInstance> queues;  // By definition id.
  SquadMissionsSplinteredState squadMissions;
  List<Text> claimedSquadMissions;  // Since the last refresh.

  Map<StoreOfferStateData> offers;                 // By offer id, as is the next one.
  Map<std::int32_t> freeAttempts;                  // Those that were bought and not used yet.
  Map<StorePurchaseAttemptData> purchaseAttempts;  // By product id.
  Map<StoreOfferDefinition> attemptedOffers;       // The same key: what he is promised for his money.
  Map<AdWatchedSplinteredState> adverts;           // By placement.
  Map<SubscriptionSplinteredState> subscriptions;  // By the id of the VIP.
  List<Text> redeemedCodes;

  Map<AchievementStateData> achievements;
  DailyObjectivesData dailyObjectives;
  Map<WelcomeBackSplinteredState> calendars;
  Map<EventRecord> events;
  Map<std::int32_t> scores;        // By leaderboard id.
  Map<InboxMessageData> messages;  // By the time of reception, as text.
  std::int64_t lastMessage = 0;    // That time tells messages apart, so it never repeats.
};

}  // namespace backend::game
