#pragma once
#include "GameData/Currencies.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

namespace Aldoran::Vantor::Wallet {
class Currency;
class VantorWallet;
}  // namespace Aldoran::Vantor::Wallet

namespace Tessarin {

// Only a currency that refills by itself can be bought, and only while it is not full.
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
  // The last currency of which the player has too little.
  const CurrencyGameSpecificData* Currency = nullptr;
};

// Checks the costs in their order. When a currency is listed twice, only its first amount counts. Throws
// ArgumentError when the content names an unknown behaviour.
NotEnoughCurrency GetNotEnoughCurrencyBehaviour(
    const Map<CurrencyGameSpecificData>& currenciesGameSpecificData, const List<Cost>& costs,
    Aldoran::Vantor::Wallet::VantorWallet& wallet);

// Decides between the behaviours of two currencies that are both missing.
NotEnoughCurrencyBehaviours GetHighestPriorityBehaviour(NotEnoughCurrencyBehaviours currentBehaviour,
                                                        NotEnoughCurrencyBehaviours newBehaviour);

}  // namespace Tessarin
