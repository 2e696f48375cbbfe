#include "State/Mission/SecondWindState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/SecondWind.h"
#include "Data/Store/ShopOfferUtils.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "Utilities/Time/TimeController.h"
#include "View/Mission/SecondWindView.h"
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
  const bool isAvailable =
      offer &&
      ShopOfferUtils::ShouldDisplayOffer(**offer, nullptr, *services.userDataController,
                                         services.gameDefinitionDataController->GetGameContent(), features) &&
      (ShopOfferUtils::IsPaidWithAdverts(**offer) || services.storeController->CanAffordStoreOffer(**offer));
  return isAvailable ? *offer : nullptr;
}

bool SecondWindState::TryOfferSecondWind() {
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
    if (!_isPaying) Decide(false);
  });
  _secondsLeft = secondsToDecide;
  UpdateSecondWind();
  return true;
}

void SecondWindState::UpdateSecondWind() {
  if (!_view) return;
  // A message that was closed meanwhile has let the time run.
  if (Loop::timeScale > 0) TimeController::Instance().PauseGame();
  if (_isPaying) return;
  // Counts frames, because the time that he spends outside the game, as with a phone call, comes as one long frame.
  _secondsLeft -= std::min(Loop::unscaledDelta(), Loop::maximumFrame);
  if (_secondsLeft <= 0) return Decide(false);
  _view->UpdateTimer(toInt(std::ceil(_secondsLeft)));
}

// He may press another button while the answer is on its way.
Task<> SecondWindState::PayAsync(std::shared_ptr<const IStoreOffer> offer) {
  if (std::exchange(_isPaying, true)) co_return;
  const engine::OnExit done([this] {
    _isPaying = false;
    _secondsLeft = secondsToDecide;
  });
  if (ShopOfferUtils::IsPaidWithAdverts(*offer) &&
      !co_await GetServices().adManager->TryShowAdAsync(offer->GetId(), offer->GetCosts()[0]))
    co_return;
  const WaitingScreen waiting(*GetServices().sessionUI);
  const StorePurchaseResult result = co_await GetServices().storeController->PurchaseAsync(offer->GetId());
  if (result.Success && _view) Decide(true);
}

void SecondWindState::Decide(bool isTaken) {
  CloseSecondWind();
  HandleSecondWind(isTaken);
}

void SecondWindState::CloseSecondWind() {
  const Ref<SecondWindView> view = std::exchange(_view, nullptr);
  if (!view) return;
  view->OnHardCurrencyUsed.remove(this);
  view->OnAdsRequested.remove(this);
  view->OnContinueRequested.remove(this);
  GetServices().sessionUI->CloseView(view.get());
  TimeController::Instance().ResumeGame();
}

}  // namespace Tessarin
