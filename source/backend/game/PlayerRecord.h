#pragma once
#include "Data/Models/TessarinRequestResponse.h"
#include "GameData/StoreOffers.h"

// The game's own rules in the local backend. Read Game.h first.
namespace backend::game {

using namespace Tessarin;

// The mission that was started last and has not been reported yet.
struct MissionRun {
  MissionInfo info;
  Text period;                 // The key of the mission history to which the run belongs.
  std::int64_t resetTime = 0;  // When the count of victories that it belongs to starts again.
  Text freeAttemptOfferId;     // Whose attempt has paid for it. Empty when nothing but its price has.
};

// The rewards of a victory that an advert may multiply, once.
struct Winnings {
  Text offerId;
  Cost currency;
};

// The player's state in one occurrence of a live event. Dates are Unix seconds.
struct EventRecord {
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  bool hasJoined = false;  // Whether the event was open to the player while it ran.
  bool isSettled = false;  // Whether it has ended and its rewards were sent.
  bool wasTriggered = false;
};

// All data of a player except the wallet and the inventory.
struct PlayerRecord {
  std::int64_t seed = 0;  // The seed of the next random numbers.
  Text name;              // With its suffix, "Rex#1234"; absent until the player has chosen a name.
  PlayerSplinteredState progress;
  Map<CharacterSplinteredState> characters;    // By definition id.
  Map<AssignmentSplinteredState> assignments;  // By the character's object id.

  Map<MissionHistorySplinteredState> histories;  // By mission id, like the next two.
  Map<GeneratedMissionSplinteredState> generatedMissions;
  Map<std::int64_t> generatedUntil;  // Unix seconds; 0 means for ever.
  List<Text> notWonYet;              // Difficulties that keep their room until it is won.
  std::optional<MissionRun> run;
  std::optional<Winnings> winnings;

  Map<ActionQueueInstance> queues;  // By definition id.
  SquadMissionsSplinteredState squadMissions;
  List<Text> usedSquadMissions;  // Squads have left for these since the last refresh.

  Map<StoreOfferStateData> offers;                 // By offer id, like the next one.
  Map<std::int32_t> freeAttempts;                  // Attempts that were bought and not used yet.
  Map<StorePurchaseAttemptData> purchaseAttempts;  // By product id.
  // The offers of these attempts as they were at the time, by the same key.
  Map<StoreOfferDefinition> attemptedOffers;
  Map<AdWatchedSplinteredState> adverts;           // By placement.
  Map<SubscriptionSplinteredState> subscriptions;  // By the subscription's id.
  List<Text> redeemedCodes;

  Map<AchievementStateData> achievements;
  DailyObjectivesData dailyObjectives;
  Map<WelcomeBackSplinteredState> calendars;
  Map<EventRecord> events;
  Map<std::int32_t> scores;        // By leaderboard id.
  Map<InboxMessageData> messages;  // By the time of reception, as a text.
  std::int64_t lastMessage = 0;    // That time identifies messages, so each one is later than the last.
};

}  // namespace backend::game
