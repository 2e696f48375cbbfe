#pragma once
#include "GameData/Currencies.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

namespace Aldoran::Vantor::Wallet {
class Currency;
class VantorWallet;
}  // namespace Aldoran::Vantor::Wallet

namespace Tessarin {

// Only what refills by itself can be bought, while it is not full.
bool CanPurchaseCurrency(const Aldoran::Vantor::Wallet::Currency& currency);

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
  const CurrencyGameSpecificData* Currency = nullptr;  // The last one that is missing.
};

// Goes through the costs in their order. A currency that stands there twice has to cover its first amount
// only. Throws ArgumentError when the content names a behaviour that there isn't.
NotEnoughCurrency GetNotEnoughCurrencyBehaviour(
    const Map<CurrencyGameSpecificData>& currenciesGameSpecificData, const List<Cost>& costs,
    Aldoran::Vantor::Wallet::VantorWallet& wallet);

// What happens when another currency is missing, too.
NotEnoughCurrencyBehaviours GetHighestPriorityBehaviour(NotEnoughCurrencyBehaviours currentBehaviour,
                                                        NotEnoughCurrencyBehaviours newBehaviour);

}  // namespace Tessarin
