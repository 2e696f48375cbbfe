/*
 * Decides whether a currency can be bought and how the game reacts when costs exceed the foreseen
 * balances. The reaction is built up cost by cost: the content names a behaviour for a missing
 * currency, and it is merged with the result so far.
 */
#include "Data/Rules/CurrencyUtils.h"

#include "Data/Rules/UserDataUtils.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

bool CanPurchaseCurrency(const Aldoran::Vantor::Wallet::Currency& currency) {
  const auto* refillable = currency.GetRefillable();
  // Without a refill or a maximum the limit is 0, and a balance of 0 or more is not below that.
  const std::int32_t limit = refillable ? refillable->GetMaxAmount().value_or(0) : 0;
  return UserDataUtils::GetForeseenBalance(&currency) < limit;
}

NotEnoughCurrency GetNotEnoughCurrencyBehaviour(
    const Map<CurrencyGameSpecificData>& currenciesGameSpecificData, const List<Cost>& costs,
    Aldoran::Vantor::Wallet::VantorWallet& wallet) {
  NotEnoughCurrency result;
  for (const Cost& cost : costs) {
    const std::int32_t balance = UserDataUtils::GetForeseenBalance(wallet, cost.id);
    const CurrencyGameSpecificData* data = currenciesGameSpecificData.find(cost.id);
    // The search finds at least the cost itself, so its result can be dereferenced.
    if (!data || balance >= std::ranges::find(costs, cost.id, &Cost::id)->amount) continue;

    const auto behaviour = reflect::valueOf<NotEnoughCurrencyBehaviours>(data->behaviour);
    if (!behaviour)
      throw ArgumentError("the currency " + cost.id + " has the unknown behaviour " + data->behaviour);
    result = {GetHighestPriorityBehaviour(result.Behaviour, *behaviour), data};
    // Going on could lose this result: a further missing currency with a milder behaviour would
    // turn it into the message for several currencies.
    if (result.Behaviour == NotEnoughCurrencyBehaviours::OpenShopPopupAlways) break;
  }
  return result;
}

NotEnoughCurrencyBehaviours GetHighestPriorityBehaviour(NotEnoughCurrencyBehaviours currentBehaviour,
                                                        NotEnoughCurrencyBehaviours newBehaviour) {
  using enum NotEnoughCurrencyBehaviours;
  if (newBehaviour == OpenShopPopupIfOnlyMissingThisCurrency || newBehaviour == NotEnoughCurrencyErrorMessage)
    return currentBehaviour == Nothing ? newBehaviour : NotEnoughMultipleCurrenciesErrorMessage;
  return newBehaviour;
}

}  // namespace Tessarin
