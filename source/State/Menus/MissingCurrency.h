#pragma once
#include "GameData/Rewards.h"

namespace Tessarin {

class TessarinStateMachine;
struct NotEnoughCurrencyPopupData;

// What a player hears who can't pay. The content has the answer for each currency.
struct MissingCurrencyAnswer {
  Text OfferedCurrencyId;  // One that he may buy: show MakeCurrencyOffer().
  Text MessageKey;         // Otherwise these words, over the screen. Null: nothing.
};
MissingCurrencyAnswer AnswerMissingCurrency(const TessarinStateMachine& stateMachine,
                                            const List<Cost>& costs);

// The record of a popup that leads to the currency in the shop.
std::shared_ptr<NotEnoughCurrencyPopupData> MakeCurrencyOffer(TessarinStateMachine& stateMachine,
                                                              const Text& currencyId);

}  // namespace Tessarin
