#pragma once
#include "Data/Rules/WalletView.h"
#include "GameData/Currencies.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

// Only what refills by itself can be bought, while it is not full.
bool CanPurchaseCurrency(const CurrencyView& currency);

// What happens when the player can't afford something.
enum class NotEnoughCurrencyBehaviours {
  Nothing,
  NotEnoughCurrencyErrorMessage,
  NotEnoughMultipleCurrenciesErrorMessage,
  OpenShopPopupIfOnlyMissingThisCurrency,
  OpenShopPopupAlways
};
struct NotEnoughCurrency {
  NotEnoughCurrencyBehaviours Behaviour = NotEnoughCurrencyBehaviours::Nothing;
  const CurrencyGameSpecificData* Currency = nullptr;  // the last one that is missing
};

// Goes through the costs in their order. A currency that stands there twice has to cover its first amount only.
// Throws ArgumentError when the content names a behaviour that there isn't.
NotEnoughCurrency GetNotEnoughCurrencyBehaviour(
    const Map<CurrencyGameSpecificData>& currenciesGameSpecificData, const List<Cost>& costs,
    const WalletView& wallet);

// What happens when another currency is missing, too.
NotEnoughCurrencyBehaviours GetHighestPriorityBehaviour(NotEnoughCurrencyBehaviours currentBehaviour,
                                                        NotEnoughCurrencyBehaviours newBehaviour);

}  // namespace Tessarin
