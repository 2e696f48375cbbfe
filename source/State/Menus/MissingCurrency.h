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

// The record of a popup that leads to the currency in the shop. The costs are those that he can't pay.
std::shared_ptr<NotEnoughCurrencyPopupData> MakeCurrencyOffer(TessarinStateMachine& stateMachine,
                                                              const Text& currencyId,
                                                              const List<Cost>& costs);

}  // namespace Tessarin
