#pragma once
#include "GameData/Sales.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// Decides which sale pops up when the player enters or leaves a place in the game. The device remembers when
// each was shown (SaleHistory.h).
class SalesController final {
 public:
  enum class State { Enter, Exit };
  using OfferTest = std::function<bool(const Text& shopOfferId)>;

  SalesController(const GameDefinitions& gameDefinitions, const IPlayerState& player,
                  const Aldoran::Vantor::Time::VantorTime& time)
      : _gameDefinitions(gameDefinitions), _player(player), _time(time) {}

  // Returns the sale to show now, which then counts as shown, or null. The function tells whether a sale's
  // offer is available.
  const Sale* TryOpenSalePopup(const OfferTest& onStoreOfferValidityRequested, std::string_view stateName,
                               State state);

  // Removes the times that no longer count for any limit of the sale.
  void RemoveOlderTimeStamps(std::string_view saleKey, const Sale& sale);

 private:
  const GameDefinitions& _gameDefinitions;
  const IPlayerState& _player;
  const Aldoran::Vantor::Time::VantorTime& _time;
};

}  // namespace Tessarin
