/*
 * Decides what happens when the player can't pay, and builds the popup that offers the missing
 * currency. AnswerMissingCurrency only gives an answer: nothing, a message's key or the id of a
 * currency to offer. MakeCurrencyOffer can turn such an id into a popup whose button leads to the
 * shop.
 */
#include "State/Menus/MissingCurrency.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/CurrencyUtils.h"
#include "GameData/GameContent.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEController.h"

namespace Tessarin {

static const Map<CurrencyGameSpecificData>& GetCurrencies(const TessarinStateMachine& stateMachine) {
  return stateMachine.GetServices().gameDefinitionDataController->GetGameContent().CurrenciesGameSpecificData;
}

// During the tutorial the player is never sent to the shop.
MissingCurrencyAnswer AnswerMissingCurrency(const TessarinStateMachine& stateMachine,
                                            const List<Cost>& costs) {
  using enum NotEnoughCurrencyBehaviours;
  const SessionServices& services = stateMachine.GetServices();
  const auto [behaviour, currency] = GetNotEnoughCurrencyBehaviour(GetCurrencies(stateMachine), costs,
                                                                   services.userDataController->GetWallet());
  // An empty answer means that there is nothing to tell or to offer.
  if (behaviour == Nothing) return {};
  if (behaviour == NotEnoughMultipleCurrenciesErrorMessage)
    return {.MessageKey = "characterScreen_Error_Multiple_desc"};
  // Either condition alone isn't enough: a currency that could be offered still gives its error
  // message until the last main tutorial sequence is completed.
  if (behaviour != NotEnoughCurrencyErrorMessage &&
      services.ftueController->IsLastMainFTUESequenceCompleted())
    return {.OfferedCurrencyId = currency->id};
  return {.MessageKey = currency->errorMessageLocKey};
}

std::shared_ptr<NotEnoughCurrencyPopupData> MakeCurrencyOffer(TessarinStateMachine& stateMachine,
                                                              const Text& currencyId,
                                                              const List<Cost>& costs) {
  const auto popup = std::make_shared<NotEnoughCurrencyPopupData>();
  popup->Priority = 1;
  popup->CurrencyId = currencyId;
  // If the costs don't contain the currency, the price keeps its default.
  if (const auto cost = std::ranges::find(costs, currencyId, &Cost::id); cost != costs.end())
    popup->Price = cost->amount;
  popup->CanPurchaseCurrency = true;
  // The id is copied and looked up again on the click, so no pointer into the content is kept. An
  // id that is unknown by then does nothing. The state machine is held by reference and must
  // outlive the popup.
  popup->OnPurchaseClicked.add(&stateMachine, [&stateMachine, currencyId](const std::shared_ptr<PopupData>&) {
    if (const auto* currency = GetCurrencies(stateMachine).find(currencyId))
      stateMachine.SetTargetContext(ContextType::Shop, currency->storeOfferFocusId);
  });
  return popup;
}

}  // namespace Tessarin
