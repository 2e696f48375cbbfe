#pragma once
#include "backend/Backend.h"
#include "backend/game/Briefing.h"

namespace Tessarin {
class GameDefinitions;
}
namespace backend {
class Accounts;
class Inventories;
class Wallets;
}  // namespace backend

namespace backend::game {

// The area of the backend with the game's own rules: missions, characters, the store, challenges, events.
//
// Each subject is a pair of files with plain functions that take a Player, and use the latest content and the
// rules of the client's own code. A request is processed in three steps: the player's record is brought up to
// date with the time that has passed, the function changes it or throws a Refusal, and the Briefing lists the
// changes for the client.
//
//   static void claimDay(const ClaimWelcomeBackDayRequest& asked, Player& player) { … }
//   void answerCalendars(Game& game) { game.answer(claimDay); }
class Game {
 public:
  Game(Backend& backend, const Accounts& accounts, Wallets& wallets, Inventories& inventories);
  ~Game();

  // The function's result is the answer. A function without a result gives the game's usual answer, which
  // lists all changes.
  template <class Asked, class Result>
  void answer(Result (*function)(const Asked&, Player&)) {
    backend_.answer<Asked>([this, function](const Asked& asked, Call& call) {
      if constexpr (std::is_void_v<Result>) {
        return carryOut(call, [&](Player& player) { function(asked, player); });
      } else {
        Result result;
        withPlayer(call, [&](Player& player) { result = function(asked, player); });
        return result;
      }
    });
  }

  // Changes of the record are sent with the player's next usual answer.
  void withPlayer(Call& call, const std::function<void(Player&)>& function);

 private:
  friend class Player;
  struct AdvertCredit;

  TessarinRequestResponse carryOut(Call& call, const std::function<void(Player&)>& function);
  void creditAdvert(const AdvertCredit& asked, Call& call);
  // Returns the content version that the client uses, so that the player pays the prices that he has read.
  const GameDefinitions& definitionsFor(const Call& call);

  Backend& backend_;
  const Accounts& accounts_;
  Wallets& wallets_;
  Inventories& inventories_;
  std::map<std::string, std::unique_ptr<GameDefinitions>> definitions_;  // By version.
  Map<PlayerRecord> records_;                                            // By user id, like the next member.
  Map<Briefing> briefings_;  // They aren't stored, so after a restart the clients get all data again.
  Map<Text> usedReceipts_;   // The user ids by transaction id.
};

}  // namespace backend::game
