#pragma once
#include "GameData/Rewards.h"

namespace Tessarin {

class TessarinStateMachine;
struct NotEnoughCurrencyPopupData;

// What the player is told when he can't pay. The content defines it for each currency.
struct MissingCurrencyAnswer {
  Text OfferedCurrencyId;  // Set for a currency that he may buy: show MakeCurrencyOffer().
  Text MessageKey;         // Otherwise the key of a message. When this is null, too, show nothing.
};
MissingCurrencyAnswer AnswerMissingCurrency(const TessarinStateMachine& stateMachine,
                                            const List<Cost>& costs);

// Returns the data of a popup that leads to the currency in the shop.
std::shared_ptr<NotEnoughCurrencyPopupData> MakeCurrencyOffer(TessarinStateMachine& stateMachine,
                                                              const Text& currencyId);

}  // namespace Tessarin
