#pragma once
#include "PersonAtPlay.h"

namespace Tessarin {

// Base of playthroughs with things to do between missions. Each function starts and ends at the world map,
// uses only what the player owns or has earned by then, and checks the result:
//
//   ASSERT_NO_FATAL_FAILURE(takeTheFreeOffer());
//   ASSERT_NO_FATAL_FAILURE(buy("Offer_Coins"));
//
// If something takes time, the player closes the game and launches it again later.
class Errands : public PersonAtPlay {
 protected:
  Errands();

  // ---- The shop
  void buy(const char* offerId);  // For a currency or real money. Not for crates.
  void takeTheFreeOffer();        // There is one each day.
  void openACrate();              // For a key if the player has one, otherwise for the day's advert.
  void joinTheClub();             // For a month. Membership includes a calendar.
  void earnAtTheOfferWall();

  // ---- Gifts and rewards. These functions fail if there is nothing to claim.
  void claimTheDaysGifts();     // From all of the player's calendars.
  void claimTheTasks();         // Call it when the player has completed one of today's tasks.
  void claimTheAchievements();  // Three victories complete one.
  void claimTheMessages();      // A new player has a message with a gift.
  void claimACode();            // The player has got a link with a code. Works only once.
  void readTheNews();

  // ---- Others
  void sendASquad();               // Sends a squad that is ready, and comes back for it 9 hours later.
  void playTheStorm();             // Waits for the storm week, whose boss requires a team of level 5.
  void playTheTide();              // The same for the spring tide, which follows the storm.
  void claimThePrizeOfTheStorm();  // Waits for the end of that week.
  void changeTheSettings();
  void changeHisName();

  // Returns the mission's node on the map, or null.
  static const SceneObject* findNode(const std::string& missionId);

 private:
  using Balances = std::map<std::string, std::int32_t>;

  static Balances balances();
  static bool hasMoreThan(const Balances& before);
  static bool isInTheEvents();

  // Presses the button and checks that the screen opens.
  template <class State>
  [[nodiscard]] Result open(std::string_view element);
  [[nodiscard]] Result chooseOffer(const char* offerId);
  void payWithMoney(const char* offerId);
  [[nodiscard]] Result openCrates();
  [[nodiscard]] Result openMessage(const std::string& title);  // Scrolls until the message is found.
  [[nodiscard]] Result collect();  // Collects received rewards and opens the crates among them.
  void finish();                   // Returns to the map and checks its counters.

  void claimAllOf(const char* tab, const std::function<bool()>& isAnyClaimable);
  void waitForEvent(const char* eventId);
  void openEvent(const char* eventId);
  void fightForARank(const char* leaderboardId);
  void spendTheStormsTokens();
  void switchSound(const char* labelKey, std::string_view storedKey);
  void changeLanguage(const char* from, const char* to);
  void lookAtTheTexts();
};

}  // namespace Tessarin
