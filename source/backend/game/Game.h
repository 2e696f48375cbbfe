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

// The area of the backend that plays the game's part: missions, characters, the store, challenges, events.
//
// Each subject is a pair of files with plain functions that take a Player, and work their answers out from the
// latest content and the client's own rules. A request runs in three steps: the player's record catches up with
// the time that has passed, the function changes it or throws a Refusal, and the Briefing tells what has changed.
//
//   static void claimDay(const ClaimWelcomeBackDayRequest& asked, Player& player) { … }
//   void answerCalendars(Game& game) { game.answer(claimDay); }
class Game {
 public:
  Game(Backend& backend, const Accounts& accounts, Wallets& wallets, Inventories& inventories);
  ~Game();

  // The function's result is the answer. Without one it is the game's usual answer, which tells all changes.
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

  // What this changes in the record is told with the player's next usual answer.
  void withPlayer(Call& call, const std::function<void(Player&)>& function);

 private:
  friend class Player;
  struct AdvertCredit;

  TessarinRequestResponse carryOut(Call& call, const std::function<void(Player&)>& function);
  void creditAdvert(const AdvertCredit& asked, Call& call);
  // The content that the client goes by, so that he pays the prices that he has read.
  const GameDefinitions& definitionsFor(const Call& call);

  Backend& backend_;
  const Accounts& accounts_;
  Wallets& wallets_;
  Inventories& inventories_;
  std::map<std::string, std::unique_ptr<GameDefinitions>> definitions_;  // By version.
  Map<PlayerRecord> records_;                                            // By user id, as is the next one.
  Map<Briefing> briefings_;  // They aren't stored: after a restart, everything is told once more.
  Map<Text> usedReceipts_;   // The user id, by transaction id.
};

}  // namespace backend::game
