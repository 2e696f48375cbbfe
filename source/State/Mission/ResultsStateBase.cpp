/*
 * Lets the player watch an advert on the results screen and then claims the offer that it pays
 * for. Each wait can outlast the screen, so offers and services are looked up again afterwards.
 */
#include "State/Mission/ResultsStateBase.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Store/StoreOfferDataController.h"
#include "GameData/StoreOffers.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "View/Rewards/EndMissionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"

namespace Tessarin {

void ResultsStateBase::ListenForAdverts() {
  _endMissionView->OnWatchAd.add(this,
                                 [this](const Text& storeOfferId) { forget(ShowAdAsync(storeOfferId)); });
}

Task<> ResultsStateBase::ShowAdAsync(Text storeOfferId) {
  const StoreOfferDefinition* offer =
      GetServices().gameDefinitionDataController->GetStoreOffers().find(storeOfferId);
  const Shared<StoreOfferStateData>* state =
      GetServices().userDataController->GetStoreOfferDataController().GetStoreOffers().find(storeOfferId);
  if (!offer || !state) co_return;
  const auto tier = static_cast<std::size_t>((*state)->tierIndex);
  // With three tiers, index 2 passes and 3 stops here. A negative index becomes a huge number in
  // the cast and stops too.
  if (tier >= offer->tiers.size() || offer->tiers[tier].costs.empty()) co_return;
  const Cost cost = offer->tiers[tier].costs.front();
  if (!co_await GetServices().adManager->TryShowAdAsync(storeOfferId, cost)) co_return;
  const auto* found = GetServices().storeController->GetStoreOffers().find(storeOfferId);
  if (!found) co_return;

  const WaitingScreen waiting(*GetServices().sessionUI);
  // The shared pointer keeps this offer alive during the purchase, so its count can be compared
  // afterwards. If the count goes from 4 to 5, the reward is treated as claimed even when the
  // result reports no success.
  const std::shared_ptr<const IStoreOffer> bought = *found;
  const auto timesBefore = bought->GetPurchaseLimitCount();
  const StorePurchaseResult result = co_await GetServices().storeController->PurchaseAsync(storeOfferId);
  (void)GetServices();  // Ends it here when the player has left the results.
  // The player's data tells what a lost answer didn't. Another advert would pay for nothing.
  if ((result.Success || bought->GetPurchaseLimitCount() > timesBefore) && _endMissionView)
    _endMissionView->HandleAdRewardClaimed(result.ReceivedRewards);
}

}  // namespace Tessarin
