#include "State/WorldMap/StaminaSellerState.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "GameData/GameContent.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "Utilities/Constants.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapHeaderView.h"

namespace Tessarin {

static bool IsPaidWithAdverts(const IStoreOffer& offer) {
  return !offer.GetCosts().empty() && offer.GetCosts()[0].type == Constants::RewardTypes::kAdvert;
}

bool StaminaSellerState::TryOfferStamina(const StaminaRequest& request) {
  const SessionServices& services = GetServices();
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, offer] : services.storeController->GetStoreOffers())
    if (offer->GetStaminaId() == request.StaminaId) offers.push_back(offer);
  // Open place: the popup's view.
  const Aldoran::UI::ViewType popupView{"StaminaRefillPopup"};
  if (offers.empty() || !services.sessionUI->GetViewController()->FindView(popupView)) return false;

  const auto popup = std::make_shared<StaminaRefillPopupData>();
  popup->Priority = kStaminaPopupPriority;
  popup->StaminaId = request.StaminaId;
  popup->TitleKey = request.TitleKey;
  popup->DescriptionKey = request.DescriptionKey;
  popup->RequiredStamina = request.RequiredStamina;
  popup->StoreOffer1 = offers[0];
  if (offers.size() > 1) popup->StoreOffer2 = offers[1];
  popup->AreAdsEnabled = services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("ads");
  popup->OnPurchaseRequested.add(this, &StaminaSellerState::HandleStaminaPurchaseRequested);
  services.popupController->ShowPopup(popupView, popup);
  return true;
}

void StaminaSellerState::HandleStaminaPurchaseRequested(StaminaRefillPopupData& popup,
                                                        const std::shared_ptr<const IStoreOffer>& offer) {
  const SessionServices& services = GetServices();
  const std::shared_ptr<const IStoreOffer> chosen = offer;  // The record goes with its popup.
  services.popupController->TryToCancelPopup(std::static_pointer_cast<PopupData>(popup.shared_from_this()));
  if (IsPaidWithAdverts(*chosen) || services.storeController->CanAffordStoreOffer(*chosen)) {
    forget(PurchaseStaminaAsync(chosen));
    return;
  }
  const auto notEnough = std::make_shared<NotEnoughCurrencyPopupData>();
  notEnough->Priority = kStaminaPopupPriority;
  notEnough->CurrencyId = chosen->GetCosts()[0].id;
  notEnough->CanPurchaseCurrency = true;
  // Open place: the popup's view, and its button that leads to GoToShop().
  services.popupController->ShowPopup(Aldoran::UI::ViewType{"NotEnoughCurrencyPopup"}, notEnough);
}

Task<> StaminaSellerState::PurchaseStaminaAsync(std::shared_ptr<const IStoreOffer> offer) {
  if (IsPaidWithAdverts(*offer) &&
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), offer->GetCosts()[0]))
    co_return;
  StorePurchaseResult result;
  {
    const WaitingScreen waiting(*GetServices().sessionUI);
    result = co_await GetServices().storeController->PurchaseAsync(offer->GetId());
  }
  (void)GetServices();  // Ends it here when the player has left.
  PostPurchaseSound(result.Success);
  if (result.Success) ShowDoobersOrUpdate(offer->GetRewards());
}

void StaminaSellerState::ShowDoobersOrUpdate(const List<Reward>& rewards) const {
  const TessarinSessionUISubsystem& ui = *GetServices().sessionUI;
  if (ui.FindView<DoobersView>()->ShowDoobers(rewards)) return;
  if (auto* header = ui.FindView<WorldMapHeaderView>()) header->UpdateAllCurrencyTexts();
}

void StaminaSellerState::PostPurchaseSound(bool isSuccess) const {
  const EventAudio& sounds = AudioUtils::GetEvent();
  AudioController::PostEvent(isSuccess ? sounds.PurchaseSuccess : sounds.PurchaseFailed,
                             &GetServices().sessionUI->FindView<DoobersView>()->object());
}

// ---- The way to the shop

void StaminaSellerState::GoTo(ContextType target, Text focus) {
  if (auto* doobers = GetServices().sessionUI->FindView<DoobersView>()) doobers->KillDoobers();
  GetTessarinStateMachine().SetTargetContext(target, std::move(focus));
}

void StaminaSellerState::GoToShop(const Text& currencyId) {
  const auto* currency =
      GetServices().gameDefinitionDataController->GetGameContent().CurrenciesGameSpecificData.find(
          currencyId);
  // Open place: a shop that is open already scrolls to the offer.
  if (currency) GoTo(ContextType::Shop, currency->storeOfferFocusId);
}

}  // namespace Tessarin
