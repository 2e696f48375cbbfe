/*
 * Runs the open shop: it gives the view the offers that the player may see, and takes each
 * purchase request through confirmation, payment and refresh. A request goes to the confirmation
 * popup, to the missing currency popup or directly to BeginPurchase(), which hands it to the offer
 * wall or to the PurchaseAsync() coroutine. _isPurchaseInProgress and the open popups together
 * decide whether another purchase may start and whether the back key works, so UpdateBackAction()
 * has to follow each change of either.
 */
#include "State/Menus/ShopReadyState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Requests/WelcomeBack.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/GameContent.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/OfferwallManager.h"
#include "State/Store/StoreController.h"
#include "State/Store/StoreDisplayController.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/PopupController.h"
#include "View/RunWhenClosed.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/Shop/ShopPurchasePopup.h"
#include "View/Shop/ShopRewardDetailPopup.h"
#include "View/Shop/ShopView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

static constexpr const char* kCalendarCategory = "CalendarPacks";

// ---- Entry and exit

void ShopReadyState::OnEnter() {
  // The view is found, given its sprites controller and listened to before ShowView() passes it
  // the offers.
  const SessionServices& services = GetServices();
  _wwwSpritesController = std::make_shared<WwwSpritesController>();
  _shopView = services.sessionUI->FindView<ShopView>();
  _shopView->Initialize(_wwwSpritesController, PaymentFeatures::From([&services](std::string_view feature) {
                          return services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled(feature);
                        }));
  ListenToView();
  services.sessionUI->ShowView<ShopView>({.StoreOffers = GetEnabledStoreOffers(),
                                          .FocusId = GetTessarinStateMachine().GetTargetContext().Focus});
  Ref(services.sessionUI->FindView<ShopRewardDetailPopup>())->Initialize(_wwwSpritesController);

  // The offers are filtered again here, because a new state can change which of them are enabled
  // or meet their requirements.
  services.storeController->OnOfferStatesUpdated.add(
      this, [this] { _shopView->UpdateAllStoreOffers(GetEnabledStoreOffers(), /*populate=*/false); });
  services.goToController->OnGoToUpdated.add(this, &ShopReadyState::HandleGoToUpdated);
  // An opening of crates blocks the back key as well, so its end is a moment to evaluate it again.
  services.gachaManager->OnGachaSequenceEnded.add(this, [this] { UpdateBackAction(); });
  services.popupController->OnPopupClosed.add(this, [this](const auto&) { UpdateBackAction(); });
}

void ShopReadyState::OnExit() {
  GetServices().sessionUI->CloseView(_shopView.get());
  // The pictures are released only after the view has closed, as it may still show them until
  // then. The lambda holds the controller itself, because this state may be gone by that time.
  forget(RunWhenClosed(_shopView, [pictures = _wwwSpritesController] { pictures->ReleaseAll(); }));
}

std::vector<std::shared_ptr<IStoreOffer>> ShopReadyState::GetEnabledStoreOffers() const {
  const SessionServices& services = GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  // An offer has to be enabled and meet its requirements for this player. The list is built anew
  // on each call, so callers get the present state.
  for (const auto& [id, offer] : services.storeController->GetStoreOffers())
    if (offer->IsEnabled() && ShopOfferUtils::EvaluateOfferRequirements(
                                  offer->GetRequirements(), *services.userDataController, content))
      offers.push_back(offer);
  return offers;
}

void ShopReadyState::ListenToView() {
  _shopView->OnInfosClicked.add(this, &ShopReadyState::HandleInfosClicked);
  _shopView->OnPurchaseRequested.add(this, &ShopReadyState::HandlePurchaseRequested);
  _shopView->OnBackRequested.add(this, &ShopReadyState::GoBack);
}

void ShopReadyState::HandleGoToUpdated() {
  const SessionServices& services = GetServices();
  // There is a focus only when the go-to leads to the shop; other targets leave the view as it is.
  if (const std::optional<Text> focus = services.goToController->TryGetGoToContextFocus(ContextType::Shop))
    _shopView->GoToStoreItemFromFocusId(*focus, services.ftueController->IsLastMainFTUESequenceCompleted());
}

// ---- The back key

template <class TPopup>
void ShopReadyState::ShowPopup(typename TPopup::Parameters popup) {
  TessarinStateBase::ShowPopup<TPopup>(std::move(popup));
  // The popup may now be among the open ones, which switches the back key off; OnPopupClosed
  // evaluates it again later.
  UpdateBackAction();
}

void ShopReadyState::UpdateBackAction() {
  // All three conditions must hold. After a purchase has ended with a popup still open, for
  // instance, the key stays off until that popup closes.
  _shopView->CanRequestBackAction =
      GetOpenPopups().empty() && !_isPurchaseInProgress && !GetServices().gachaManager->IsOpeningCrates();
}

// ---- Conditions of an offer

static bool IsPaidElsewhere(const IStoreOffer& offer) {
  // Only the first cost decides how an offer is paid. An offer without costs that isn't premium
  // gives false here, and so counts as paid in the shop.
  const Cost* cost = ShopOfferUtils::GetFirstCost(offer);
  return offer.IsPremium() || (cost && (cost->type == Constants::RewardTypes::kAdvert ||
                                        cost->type == Constants::RewardTypes::kOfferwall));
}

static bool ShouldShowGachaSequence() {
  // The sequence is shown unless the player's device has stored another value than 1; without a
  // stored value the default of 1 applies.
  return KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::kPlayerPrefShowGachaSequenceKey, 1) == 1;
}

// ---- Purchases

void ShopReadyState::HandlePurchaseRequested(const Offer& offer) {
  // A confirmation that is already open blocks further requests, so quick repeated taps don't
  // stack popups.
  const bool isConfirming = std::ranges::any_of(GetOpenPopups(), [](const auto& popup) {
    return dynamic_cast<const ShopPurchasePopupData*>(popup.get());
  });
  if (_isPurchaseInProgress || isConfirming) return;
  // An offer for 50 of a currency without crates gets the confirmation, and its balance is checked
  // only after that. Crates for 50 skip the confirmation, so the balance is checked here: with 50
  // the purchase begins, with 20 the missing currency popup appears. A free offer also skips the
  // confirmation, and offers paid elsewhere skip the balance check too.
  if (!IsPaidElsewhere(*offer) && !offer->GetCosts().empty() && !ShopOfferUtils::HasCrates(*offer))
    ShowPurchasePopup(offer);
  else if (IsPaidElsewhere(*offer) || GetServices().storeController->CanAffordStoreOffer(*offer))
    BeginPurchase(offer, ShouldShowGachaSequence());
  else
    HandleNotEnoughCurrency(offer, GetCurrentPopupData());
}

std::shared_ptr<PopupData> ShopReadyState::GetCurrentPopupData() const {
  const Popup* current = GetServices().popupController->GetCurrentPopup();
  return current ? current->Data : nullptr;
}

void ShopReadyState::ShowPurchasePopup(const Offer& offer) {
  const auto popup = std::make_shared<ShopPurchasePopupData>();
  popup->StoreOffer = offer;
  popup->WwwSpritesController = _wwwSpritesController;
  popup->OnPurchaseClicked.add(this, &ShopReadyState::HandlePurchaseConfirmed);
  ShowPopup<ShopPurchasePopup>(popup);
}

void ShopReadyState::HandlePurchaseConfirmed(const std::shared_ptr<ShopPurchasePopupData>& popup,
                                             bool showGachaSequence) {
  const Offer offer = popup->StoreOffer;
  // The first check of the balance for offers with a confirmation. When it fails, the confirmation
  // stays open and is passed on as the previous popup.
  if (!GetServices().storeController->CanAffordStoreOffer(*offer))
    return HandleNotEnoughCurrency(offer, popup);
  // Cancelled before the purchase begins, so that the confirmation doesn't lie over the purchase
  // sequence.
  GetServices().popupController->TryToCancelPopup(popup);
  BeginPurchase(offer, showGachaSequence);
}

void ShopReadyState::BeginPurchase(const Offer& offer, bool showGachaSequence) {
  const Cost* cost = ShopOfferUtils::GetFirstCost(*offer);
  // The offer wall isn't a purchase of this state: no flag is set, and no result is awaited. A
  // premium offer takes the other branch, whatever its first cost is.
  if (!offer->IsPremium() && cost && cost->type == Constants::RewardTypes::kOfferwall)
    GetServices().offerwallManager->TryShowOfferwall(_shopView->object().name());
  else
    forget(PurchaseAsync(offer, showGachaSequence));
}

Task<> ShopReadyState::PurchaseAsync(Offer offer, bool showGachaSequence) {
  // Set before the first wait, so that the time of an advert is covered as well.
  _isPurchaseInProgress = true;
  // Runs on every way out: when the advert wasn't completed, when the purchase failed and when the
  // coroutine is ended early. The back key is touched only while the state is active.
  const engine::OnExit done([this] {
    _isPurchaseInProgress = false;
    if (IsActive()) UpdateBackAction();
  });
  UpdateBackAction();
  const Cost* cost = ShopOfferUtils::GetFirstCost(*offer);
  // The advert is awaited only for an offer that isn't premium and has an advert as its first
  // cost. If it returns false, the purchase sequence never starts.
  if (!offer->IsPremium() && cost && cost->type == Constants::RewardTypes::kAdvert &&
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), *cost))
    co_return;

  // The sequence gets the offer's id and its place in the view. No result and a result without
  // success are treated alike below: the view isn't refreshed.
  const std::optional<StorePurchaseResult> result =
      co_await GetServices().storeDisplayController->PurchaseSequenceAsync(
          _shopView, _shopView->GetOfferTransform(*offer), offer->GetId(), showGachaSequence);
  (void)GetServices();  // Ends it here when the player has left.
  if (!result || !result->Success) co_return;
  _shopView->UpdateStoreOffer(offer);
  co_await UpdateCalendarsAsync(offer, *result);
}

// When the player has bought a calendar, he is led to it.
Task<> ShopReadyState::UpdateCalendarsAsync(Offer offer, StorePurchaseResult result) {
  // Takes the first reward of the calendar type. Purchases without one end here and cause no
  // further request.
  const auto calendar = std::ranges::find(result.ReceivedRewards, Constants::RewardTypes::kCalendar,
                                          [](const auto& reward) { return reward.type.view(); });
  if (calendar == result.ReceivedRewards.end()) co_return;
  const Text calendarId = calendar->id;
  const auto& core = GetServices().backendCore;
  // The calendar's state has to be fetched before the offers are evaluated again, as their
  // requirements are checked against the player's data.
  co_await core->ManagedSend(core->CreateRequest<GetCalendarSplinteredStatesRequest>());
  (void)GetServices();
  _shopView->UpdateAllStoreOffers(GetEnabledStoreOffers(), /*populate=*/false);  // Others may sell it, too.
  // A calendar that comes within an offer of another category only refreshes the shop; the player
  // stays there.
  if (offer->GetCategory() == kCalendarCategory)
    GetTessarinStateMachine().SetTargetContext(ContextType::WelcomeBack, calendarId);
}

// ---- Popups over the shop

void ShopReadyState::HandleNotEnoughCurrency(const Offer& offer, std::shared_ptr<PopupData> previousPopup) {
  const Cost* cost = ShopOfferUtils::GetFirstCost(*offer);
  // Without a cost there is no currency to name, so no popup is shown.
  if (!cost) return;
  const auto* currency =
      GetServices().gameDefinitionDataController->GetGameContent().CurrenciesGameSpecificData.find(cost->id);
  // An unknown currency gives an empty focus, like one for which the content names no offer.
  // Either way the popup can't lead to a purchase.
  const Text focusId = currency ? currency->storeOfferFocusId : Text();

  const auto popup = std::make_shared<NotEnoughCurrencyPopupData>();
  popup->Priority = 1;
  popup->CurrencyId = cost->id;
  // The whole price, not the missing part: with a cost of 50 and a balance of 20 this is 50.
  popup->Price = cost->amount;
  popup->CanPurchaseCurrency = !isBlank(focusId);
  popup->PreviousPopup = std::move(previousPopup);
  // The focus is captured by value, since the click comes long after this method has returned. The
  // view moves to the offer first, then the popup that lay below is cancelled to uncover it.
  popup->OnPurchaseClicked.add(this, [this, focusId](const std::shared_ptr<PopupData>& previous) {
    _shopView->GoToStoreItemFromFocusId(focusId, /*tweened=*/true);
    GetServices().popupController->TryToCancelPopup(previous);
  });
  ShowPopup<NotEnoughCurrencyPopup>(popup);
}

void ShopReadyState::HandleInfosClicked(const Offer& offer,
                                        const BaseShopItemWidget::PurchaseRequest& onPurchaseRequested) {
  const auto popup = std::make_shared<ShopRewardDetailPopupData>();
  popup->StoreOffer = offer;
  // The callback comes from the clicked item and is handed on unchanged, so the popup can request
  // the purchase itself.
  popup->OnPurchaseRequested = onPurchaseRequested;
  ShowPopup<ShopRewardDetailPopup>(popup);
}

}  // namespace Tessarin
