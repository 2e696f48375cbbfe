/*
 * Sells stamina and shows the way to the shop when the player can't pay. TryOfferStamina puts up
 * to two matching offers in a popup, whose choice arrives in HandleStaminaPurchaseRequested. From
 * there PurchaseStaminaAsync takes over, or a second popup leads to GoToShop. A purchase ends with
 * a sound and, on success, with the rewards shown.
 */
#include "State/WorldMap/StaminaSellerState.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/GameContent.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/Shop/ShopView.h"
#include "View/Shop/StaminaRefillPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapHeaderView.h"

namespace Tessarin {

bool StaminaSellerState::TryOfferStamina(const StaminaRequest& request) {
  const SessionServices& services = GetServices();
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, offer] : services.storeController->GetStoreOffers())
    if (offer->GetStaminaId() == request.StaminaId) offers.push_back(offer);
  // False tells the caller that no popup was shown. Past this line offers[0] exists.
  if (offers.empty()) return false;

  const auto popup = std::make_shared<StaminaRefillPopupData>();
  popup->Priority = kStaminaPopupPriority;
  popup->StaminaId = request.StaminaId;
  popup->TitleKey = request.TitleKey;
  popup->DescriptionKey = request.DescriptionKey;
  popup->RequiredStamina = request.RequiredStamina;
  popup->StoreOffer1 = offers[0];
  // The popup has two places, so of three matching offers the third is left out.
  if (offers.size() > 1) popup->StoreOffer2 = offers[1];
  popup->AreAdsEnabled = services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("ads");
  popup->OnPurchaseRequested.add(this, &StaminaSellerState::HandleStaminaPurchaseRequested);
  ShowPopup<StaminaRefillPopup>(popup);
  return true;
}

void StaminaSellerState::HandleStaminaPurchaseRequested(StaminaRefillPopupData& popup,
                                                        std::shared_ptr<const IStoreOffer> offer) {
  const SessionServices& services = GetServices();
  services.popupController->TryToCancelPopup(std::static_pointer_cast<PopupData>(popup.shared_from_this()));
  // An offer paid with adverts costs no currency, so it skips the check of the balance. The advert
  // itself runs in PurchaseStaminaAsync.
  if (ShopOfferUtils::IsPaidWithAdverts(*offer) || services.storeController->CanAffordStoreOffer(*offer)) {
    forget(PurchaseStaminaAsync(offer));
    return;
  }
  HandleOfferTooDear(*offer);
  const auto notEnough = std::make_shared<NotEnoughCurrencyPopupData>();
  notEnough->Priority = kStaminaPopupPriority;
  // Only the first cost is named, so an offer that gets here must have at least one.
  notEnough->CurrencyId = offer->GetCosts()[0].id;
  notEnough->Price = offer->GetCosts()[0].amount;
  notEnough->CanPurchaseCurrency = true;
  // The id is captured by value; capturing the popup data would make it hold itself alive through
  // its own handler.
  notEnough->OnPurchaseClicked.add(
      this, [this, currencyId = notEnough->CurrencyId](const auto&) { GoToShop(currencyId); });
  ShowPopup<NotEnoughCurrencyPopup>(notEnough);
}

Task<> StaminaSellerState::PurchaseStaminaAsync(std::shared_ptr<const IStoreOffer> offer) {
  // If the advert isn't shown successfully, it ends here with no purchase and no sound.
  if (ShopOfferUtils::IsPaidWithAdverts(*offer) &&
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), offer->GetCosts()[0]))
    co_return;
  StorePurchaseResult result;
  {
    // The block ends the waiting screen as soon as the store has answered, before the sound and
    // the rewards.
    const WaitingScreen waiting(*GetServices().sessionUI);
    result = co_await GetServices().storeController->PurchaseAsync(offer->GetId());
  }
  (void)GetServices();  // Ends it here when the player has left.
  PostPurchaseSound(result.Success);
  if (result.Success) ShowDoobersOrUpdate(offer->GetRewards());
}

void StaminaSellerState::ShowDoobersOrUpdate(const List<Reward>& rewards) const {
  const TessarinSessionUISubsystem& ui = *GetServices().sessionUI;
  // When the doobers can't be shown, the header's currency texts are updated directly, so the new
  // balance still appears.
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
  // Doobers still on screen are removed before the context changes.
  if (auto* doobers = GetServices().sessionUI->FindView<DoobersView>()) doobers->KillDoobers();
  GetTessarinStateMachine().SetTargetContext(target, std::move(focus));
}

void StaminaSellerState::GoToShop(const Text& currencyId) {
  const auto* currency =
      GetServices().gameDefinitionDataController->GetGameContent().CurrenciesGameSpecificData.find(
          currencyId);
  if (!currency) return;
  // If the shop is the target already, setting it again wouldn't be needed; the open view scrolls
  // to the offer instead.
  if (GetTessarinStateMachine().GetTargetContext().Type != ContextType::Shop)
    return GoTo(ContextType::Shop, currency->storeOfferFocusId);
  if (auto* shop = GetServices().sessionUI->FindView<ShopView>())
    shop->GoToStoreItemFromFocusId(currency->storeOfferFocusId, /*tweened=*/true);
}

}  // namespace Tessarin
