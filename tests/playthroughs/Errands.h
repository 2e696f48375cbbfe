#pragma once
#include "PersonAtPlay.h"

namespace Tessarin {

// What somebody does between his missions. Each errand begins and ends at the world map, uses only what he owns or has
// earned by then, and checks what comes of it:
//
//   ASSERT_NO_FATAL_FAILURE(takeTheFreeOffer());
//   ASSERT_NO_FATAL_FAILURE(buy("Offer_Coins"));
//
// Where something takes time, he puts the phone away and launches the game again later.
class Errands : public PersonAtPlay {
 protected:
  Errands();

  // ---- The shop
  void buy(const char* offerId);  // For a currency or for money; not for crates.
  void takeTheFreeOffer();        // There is one each day.
  void openACrate();              // For a key if he has one, else for the day's advert.
  void joinTheClub();             // For a month. It comes with a calendar.
  void earnAtTheOfferWall();

  // ---- Gifts and rewards. Each fails when there is nothing to claim.
  void claimTheDaysGifts();     // Of all his calendars.
  void claimTheTasks();         // Once he has done one of today's.
  void claimTheAchievements();  // Three victories are one.
  void claimTheMessages();      // A new player finds a parcel among them.
  void claimACode();            // The game's makers have sent him a link with one. Only once.
  void readTheNews();

  // ---- Others
  void sendASquad();               // One that is ready to go. He comes back for it 9 hours later.
  void playTheStorm();             // He waits for the storm week, whose boss expects a team of level 5.
  void playTheTide();              // The same for the spring tide, which follows the storm.
  void claimThePrizeOfTheStorm();  // He waits for that week's end.
  void changeTheSettings();
  void changeHisName();

  static const SceneObject* findNode(const std::string& missionId);  // On the map; null without one.

 private:
  using Balances = std::map<std::string, std::int32_t>;

  static Balances balances();
  static bool hasMoreThan(const Balances& before);
  static bool isInTheEvents();

  // He presses it, and the screen opens.
  template <class State>
  [[nodiscard]] Result open(std::string_view element);
  [[nodiscard]] Result chooseOffer(const char* offerId);
  [[nodiscard]] Result openCrates();
  [[nodiscard]] Result openMessage(const std::string& title);  // He scrolls until he finds it.
  [[nodiscard]] Result collect();  // What he has been given; crates among it are opened.
  void finish();                   // He goes back to the map, and its counters are right.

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
