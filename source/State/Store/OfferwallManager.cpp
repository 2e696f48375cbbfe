/*
 * Shows the advert network's wall together with a view of its own, and turns what the player has
 * earned there into rewards. The wall's close event starts a polling run that refreshes the advert
 * balances, finds the hidden offer and buys it with the whole balance. The rewards then fly as
 * icons, and the first to land updates the header. The runs share a stop source, which a newer
 * close or Dispose() triggers, and a flag that admits one purchase at a time.
 */
#include "State/Store/OfferwallManager.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Player/AdDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "State/Notice.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/OfferwallView.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "engine/core/OnExit.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Phone.h"

namespace Tessarin {
namespace {

constexpr std::string_view kOfferwallCurrency = "OfferWallCurrency";
constexpr int kMaxRetries = 3;
constexpr float kSecondsBetweenRetries = 5;

// Only the first cost counts, so an offer that lists this currency second is not matched, nor is
// one without costs.
bool CostsOfferwallCurrency(const StoreOffer& offer) {
  const List<Cost>& costs = offer.GetCosts();
  return !costs.empty() && costs.front().type == Constants::RewardTypes::kAdvert &&
         costs.front().id == kOfferwallCurrency;
}

}  // namespace

OfferwallManager::OfferwallManager(Dependencies dependencies) : _with(std::move(dependencies)) {
  phone<AdvertNetwork>().onOfferWallClosed.add(this, &OfferwallManager::HandleOfferwallClosed);
  phone<AdvertNetwork>().onOfferWallShowFailed.add(this, [this](const std::string&) { CloseView(); });
}

void OfferwallManager::Dispose() {
  phone<AdvertNetwork>().onOfferWallClosed.remove(this);
  phone<AdvertNetwork>().onOfferWallShowFailed.remove(this);
  _tokenSource.request_stop();
}

bool OfferwallManager::CheckIfOfferwallIsAvailable() const {
  return AdManager::IsAdMediationSdkInitialized() &&
         _with.featuresStatusMonitor->IsVantorFeatureEnabled("offerwall") &&
         phone<AdvertNetwork>().isOfferWallAvailable();
}

bool OfferwallManager::TryShowOfferwall(Text sourceViewId) {
  if (!CheckIfOfferwallIsAvailable()) {
    _with.popupController->ShowPopup<InformationPopup>(
        MakeNotice("offerwall_notAvailable_title", "offerwall_notAvailable_desc"));
    return false;
  }
  const Args context(Aldoran::UI::ViewContext{.Source = std::move(sourceViewId)});
  // The view is stored before the wall is requested, so that a failure reported at once already
  // finds it to close.
  _offerwallView =
      dynamic_cast<OfferwallView*>(_with.sessionUI->ShowView(ViewType::Of<OfferwallView>(), context));
  ShowOfferwall();
  return true;
}

void OfferwallManager::ShowOfferwall() const {
  phone<AdvertNetwork>().showOfferWall(
      _with.gameDefinitions->GetGameContent().GetGameConstants().offerwallPlacementName);
}

std::shared_ptr<StoreOffer> OfferwallManager::GetOfferwallHiddenStoreOffer() {
  // A found offer is kept from then on, but a miss is not, so the search runs again on the next
  // call.
  if (!_offerwallHiddenStoreOffer && _with.storeController)
    for (const auto& [id, offer] : _with.storeController->GetStoreOffers())
      if (CostsOfferwallCurrency(*offer)) return _offerwallHiddenStoreOffer = offer;
  return _offerwallHiddenStoreOffer;
}

void OfferwallManager::HandleOfferwallClosed() {
  // The old source is stopped and replaced before the new token is taken. In the reverse order,
  // the new run would hold a token that is already stopped.
  std::exchange(_tokenSource, {}).request_stop();
  forget(RetryPurchaseOfferwallOfferTask(_tokenSource.get_token()));
  CloseView();
}

void OfferwallManager::CloseView() {
  if (const Ref<OfferwallView> view = std::exchange(_offerwallView, nullptr))
    _with.sessionUI->CloseView(view.get());
}

Task<> OfferwallManager::RetryPurchaseOfferwallOfferTask(std::stop_token token) {
  // Asks at most three times and waits five seconds after each miss. Leaving answer times aside,
  // the requests go out at 0, 5 and 10 seconds, so a balance that arrives after 7 seconds is found
  // by the third.
  for (int tries = 0; tries < kMaxRetries && !token.stop_requested(); ++tries) {
    co_await _with.backendCore->ManagedSend(_with.backendCore->CreateRequest<GetAdsWatchedRequest>());
    // The wall may have closed again during the request, and then the newer run does the
    // collecting.
    if (token.stop_requested()) co_return;

    const auto offer = GetOfferwallHiddenStoreOffer();
    const auto* balance =
        _with.userData->GetAdDataController().GetWatchedAdBalances().find(kOfferwallCurrency);
    // A balance of 7 is passed on as a wanted quantity of 7. The purchase ends the run even if it
    // fails, with no further try.
    if (offer && balance && balance->data.amount >= 1)
      co_return co_await PurchaseOfferwallOfferAsync(offer->GetId(), balance->data.amount);
    co_await TaskUtils::WaitForSeconds(kSecondsBetweenRetries, token);
  }
}

Task<> OfferwallManager::PurchaseOfferwallOfferAsync(Text storeOfferId, std::int32_t wantedQuantity) {
  if (std::exchange(_isPurchaseInProgress, true)) co_return;  // It takes all of them.
  const OnExit done([this] { _isPurchaseInProgress = false; });
  const StoreScaledPurchaseResult result =
      co_await _with.storeController->PurchaseScaledAsync(std::move(storeOfferId), wantedQuantity);
  auto* doobers = _with.sessionUI->FindView<DoobersView>();
  if (!doobers || !result.Success || !doobers->ShowDoobers(result.ReceivedRewards)) co_return;
  // Clears the subscription of an earlier purchase whose icons have not landed yet, so that the
  // handler is not registered twice.
  doobers->OnDooberFinished.remove(this);
  doobers->OnDooberFinished.add(this, &OfferwallManager::HandleDooberFinished);
}

// Called when the first icon has reached the counter of its currency.
void OfferwallManager::HandleDooberFinished(const Text& currencyId) {
  _with.sessionUI->FindView<DoobersView>()->OnDooberFinished.remove(this);
  if (auto* header = _with.sessionUI->FindView<WorldMapHeaderView>())
    header->UpdateCurrencyTexts(currencyId,
                                UserDataUtils::GetForeseenBalance(_with.userData->GetWallet(), currencyId),
                                /*shouldPlaySFX=*/true);
}

}  // namespace Tessarin
