/*
 * Offers a sale at a given place and carries out what the player chooses on it. TryOpenSalePopup()
 * asks the sales data for a sale, with IsStoreOfferValid() as the test for offers, and wires a
 * popup record with its sprites, its call to action and its cleanup. HandleCallToAction() then
 * either starts a purchase from the popup or leads to the offer in the shop. Both ways end by
 * asking the popup controller to cancel the popup.
 */
#include "State/Store/SalesFlowController.h"

#include "Core/Sprites/WwwSpritesController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Store/ShopOfferUtils.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/StoreController.h"
#include "State/Store/StoreDisplayController.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/PopupController.h"
#include "View/Shop/SalesPopup.h"
#include "View/Shop/ShopView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

static constexpr int kSalesPopupPriority = 10;

SalesFlowController::SalesFlowController(TessarinStateMachine& tessarinStateMachine)
    : _tessarinStateMachine(&tessarinStateMachine) {}

bool SalesFlowController::TryOpenSalePopup(std::string_view stateName, State state) {
  const SessionServices& services = _tessarinStateMachine->GetServices();
  const FTUEController& tutorial = *services.ftueController;
  // These checks come before the sales data is asked, so a call that the tutorial blocks does not
  // reach the sales at all. A contextual sequence that is merely ready blocks the sale as well.
  if (!tutorial.IsLastMainFTUESequenceCompleted() || tutorial.IsAnyContextualSequenceReadyToPlay() ||
      tutorial.IsAnyFTUEFlowSequencePlaying())
    return false;
  const DataModels::Sale* sale = services.userDataController->GetSalesController().TryOpenSalePopup(
      [this](const Text& offerId) { return IsStoreOfferValid(offerId); }, stateName, state);
  if (!sale) return false;
  const auto* offer = services.storeController->GetStoreOffers().find(sale->shopOfferId);
  if (!offer) return true;

  const auto popup = std::make_shared<SalesPopupData>();
  popup->Priority = kSalesPopupPriority;
  popup->Sale = sale;
  popup->StoreOffer = *offer;
  popup->WwwSpritesController = std::make_shared<WwwSpritesController>();
  // The record owns this event, so a shared pointer captured in its own handler would keep the
  // record alive for ever. The weak one avoids that cycle.
  popup->OnCallToActionRequested.add(this, [this, record = std::weak_ptr(popup)](const DataModels::Sale&) {
    HandleCallToAction(record.lock());
  });
  services.popupController->OnPopupClosed.add(
      popup.get(), [popup = popup.get(),
                    popups = services.popupController.get()](const std::shared_ptr<PopupData>& closed) {
        // The event also reports other popups, so the address is compared before the record is
        // used. A popup that will come back keeps its sprites.
        if (closed.get() == popup && !popups->WillComeBack(*closed))
          popup->WwwSpritesController->ReleaseAll();
      });
  // In a mission nothing can show it yet.
  if (!services.sessionUI->FindView<SalesPopup>()) popup->ListType = PopupListType::ReturnToWorldMap;
  services.popupController->ShowPopup<SalesPopup>(popup);
  return true;
}

// Assumes that payments with real money are switched on and adverts are switched off.
bool SalesFlowController::IsStoreOfferValid(const Text& offerId) const {
  const SessionServices& services = _tessarinStateMachine->GetServices();
  const auto* offer = services.storeController->GetStoreOffers().find(offerId);
  // An unknown offer counts as invalid. Of the three flags, only the one for the offerwall follows
  // the current feature status.
  return offer && ShopOfferUtils::ShouldDisplayOfferInStore(
                      **offer, nullptr, *services.userDataController,
                      services.gameDefinitionDataController->GetGameContent(),
                      {.ArePremiumPurchasesEnabled = true,
                       .AreAdsEnabled = false,
                       .IsOfferwallEnabled =
                           services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("offerwall")});
}

void SalesFlowController::HandleCallToAction(const std::shared_ptr<SalesPopupData>& popup) {
  if (popup->Sale->isDirectPurchase) {
    // A second request during a purchase is dropped, and the popup stays until the running
    // sequence cancels it.
    if (!_isPurchaseInProgress) forget(PurchaseSequenceAsync(popup));
    return;
  }
  _tessarinStateMachine->SetTargetContext(ContextType::Shop, popup->Sale->shopOfferId);
  auto* shop = _tessarinStateMachine->GetServices().sessionUI->FindView<ShopView>();
  if (shop && shop->IsOpen()) shop->GoToStoreItemFromFocusId(popup->Sale->shopOfferId, /*tweened=*/true);
  _tessarinStateMachine->GetServices().popupController->TryToCancelPopup(popup);
}

// The sale closes however the purchase has ended.
Task<> SalesFlowController::PurchaseSequenceAsync(std::shared_ptr<SalesPopupData> popup) {
  _isPurchaseInProgress = true;
  const engine::OnExit done([this] { _isPurchaseInProgress = false; });
  // The controllers are held by shared pointers taken before the co_await, so they outlive the
  // purchase and the services need not be asked for again afterwards.
  const std::shared_ptr<PopupController> popups = _tessarinStateMachine->GetServices().popupController;
  const std::shared_ptr<StoreDisplayController> display =
      _tessarinStateMachine->GetServices().storeDisplayController;
  const Ref<SalesPopup> view = _tessarinStateMachine->GetServices().sessionUI->FindView<SalesPopup>();
  // A missing value reads as 0, and only exactly 1 turns the sequence on.
  const bool showGachaSequence =
      KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::kPlayerPrefShowGachaSequenceKey, 0) == 1;
  co_await display->PurchaseSequenceAsync(view, &view->transform(), popup->Sale->shopOfferId,
                                          showGachaSequence);
  popups->TryToCancelPopup(popup);
}

}  // namespace Tessarin
