/*
 * Offers a fallen hero a paid return to the fight and follows the payment to its end.
 * TryOfferSecondWind() opens the view, UpdateSecondWind() holds the game paused and counts the
 * time down, and the view's buttons start PayAsync() or give up. A payment with an unknown outcome
 * is kept in _unconfirmed until freshly loaded player data settles it. An answer goes out through
 * Decide(), which closes the offer and calls HandleSecondWind().
 */
#include "State/Mission/SecondWindState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "Data/Rules/SecondWind.h"
#include "Data/Store/ShopOfferUtils.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Notice.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "Utilities/Time/TimeController.h"
#include "View/Mission/SecondWindView.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "engine/core/OnExit.h"

namespace Tessarin {

static constexpr float secondsToDecide = 15;

std::shared_ptr<const IStoreOffer> SecondWindState::FindOffer(std::string_view id) const {
  const SessionServices& services = GetServices();
  const auto* offer = services.storeController->GetStoreOffers().find(id);
  const auto features = PaymentFeatures::From([&](std::string_view feature) {
    return services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled(feature);
  });
  // The offer must exist and pass the shop's display rules. Affordability is asked only for offers
  // that aren't paid with adverts, since an advert takes nothing from a balance.
  const bool isAvailable =
      offer &&
      ShopOfferUtils::ShouldDisplayOffer(**offer, nullptr, *services.userDataController,
                                         services.gameDefinitionDataController->GetGameContent(), features) &&
      (ShopOfferUtils::IsPaidWithAdverts(**offer) || services.storeController->CanAffordStoreOffer(**offer));
  return isAvailable ? *offer : nullptr;
}

bool SecondWindState::TryOfferSecondWind() {
  // std::exchange() sets the flag even when no offer turns up below, so a first fall without means
  // uses up the chance too. In anonymous mode the test stops earlier and the flag stays as it was.
  if (GetTessarinStateMachine().IsAnonymousMode() || std::exchange(_isOffered, true)) return false;
  const auto forAmber = FindOffer(SecondWind::kOfferForAmber),
             forAdvert = FindOffer(SecondWind::kOfferForAdvert);
  if (!forAmber && !forAdvert) return false;

  _view = GetServices().sessionUI->ShowView<SecondWindView>(
      {.Price = forAmber ? ShopOfferUtils::GetFirstCost(*forAmber) : nullptr,
       .AreAdsAvailable = bool(forAdvert)});
  if (!_view) return false;
  _view->OnHardCurrencyUsed.add(this, [this, forAmber] { forget(PayAsync(forAmber)); });
  _view->OnAdsRequested.add(this, [this, forAdvert] { forget(PayAsync(forAdvert)); });
  _view->OnContinueRequested.add(this, [this] {
    if (!_isPaying) Decide(nullptr);
  });
  _secondsLeft = secondsToDecide;
  UpdateSecondWind();
  return true;
}

void SecondWindState::UpdateSecondWind() {
  if (!_view) return;
  // A message that was closed meanwhile has let the time run.
  if (Loop::timeScale > 0) TimeController::Instance().PauseGame();
  if (_isPaying || GetServices().popupController->GetCurrentPopup()) return;  // He has a message to read.
  // Counts frames, because the time that he spends outside the game, as with a phone call, comes as one long frame.
  _secondsLeft -= std::min(Loop::unscaledDelta(), Loop::maximumFrame);
  if (_secondsLeft <= 0) return Decide(nullptr);
  // Rounds up: 14.2 seconds left show as 15 and 0.3 as 1, so the timer never shows 0.
  _view->UpdateTimer(toInt(std::ceil(_secondsLeft)));
}

// He may press another button while the answer is on its way.
Task<> SecondWindState::PayAsync(std::shared_ptr<const IStoreOffer> offer) {
  if (std::exchange(_isPaying, true)) co_return;
  // Stands after the check above, so that a refused second press doesn't clear the flag of the
  // running payment. An offer that is still open afterwards gets its full 15 seconds again.
  const engine::OnExit done([this] {
    _isPaying = false;
    _secondsLeft = secondsToDecide;
  });
  if (_unconfirmed && !co_await IsStillUnpaidAsync()) co_return;  // Nobody pays twice.
  if (ShopOfferUtils::IsPaidWithAdverts(*offer) &&
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), offer->GetCosts()[0]))
    co_return;
  const WaitingScreen waiting(*GetServices().sessionUI);
  const std::int64_t paidBefore = CountPaid(*offer);
  const StorePurchaseResult result = co_await GetServices().storeController->PurchaseAsync(
      offer->GetId(), StoreController::WhenInDoubt::LeaveToCaller);
  if (result.Success && _view) Decide(offer.get());
  if (!result.IsOutcomeUnknown || !_view) co_return;
  _unconfirmed = {offer, paidBefore};
  if (co_await IsStillUnpaidAsync()) Tell("secondWind_unpaid_title", "secondWind_unpaid_desc");
}

// Returns a number that grows when the offer is bought.
std::int64_t SecondWindState::CountPaid(const IStoreOffer& offer) const {
  if (ShopOfferUtils::IsPaidWithAdverts(offer)) return offer.GetPurchaseLimitCount();
  // The balance is negated so that spending makes the number grow: when 100 amber become 70, it
  // goes from -100 to -70. An unknown balance counts as 0.
  return -std::int64_t{
      GetServices().userDataController->GetSynchedBalance(offer.GetCosts()[0].id).value_or(0)};
}

// The player's data tells what the lost answers didn't. Who has paid gets up.
Task<bool> SecondWindState::IsStillUnpaidAsync() {
  const WaitingScreen waiting(*GetServices().sessionUI);
  const auto core = GetServices().backendCore;
  const auto request = core->CreateRequest<FullDataRequest>();
  co_await core->ManagedSend(request, &ErrorHandler::SilentRetryHandler);
  // The offer may have been closed during the request. False then keeps PayAsync() from paying or
  // showing a message.
  if (!_view) co_return false;
  const bool isPaid = CountPaid(*_unconfirmed->Offer) > _unconfirmed->PaidBefore;
  if (isPaid)
    Decide(_unconfirmed->Offer.get());
  else if (!request->GetSuccess())
    Tell("secondWind_unknown_title", "secondWind_unknown_desc");
  // An unknown state gives false as well, so no second purchase is sent before the data has been
  // loaded.
  co_return !isPaid && request->GetSuccess();
}

void SecondWindState::Tell(Text titleKey, Text descriptionKey) const {
  GetServices().popupController->ShowPopup<ErrorPopup>(
      MakeNotice<ErrorPopupData>(std::move(titleKey), std::move(descriptionKey)));
}

void SecondWindState::Decide(const IStoreOffer* paid) {
  // Closing comes first, so that the game is resumed and _view is null when HandleSecondWind()
  // takes over.
  CloseSecondWind();
  HandleSecondWind(paid);
}

void SecondWindState::CloseSecondWind() {
  // Emptying _view first lets a second call, such as the one on exit after a decision, return
  // without resuming a pause that isn't its own.
  const Ref<SecondWindView> view = std::exchange(_view, nullptr);
  if (!view) return;
  view->OnHardCurrencyUsed.remove(this);
  view->OnAdsRequested.remove(this);
  view->OnContinueRequested.remove(this);
  GetServices().sessionUI->CloseView(view.get());
  TimeController::Instance().ResumeGame();
}

}  // namespace Tessarin
