#pragma once
#include <stop_token>

#include "framework/IDisposable.h"

namespace Tessarin {

class BackendCore;
class GameDefinitions;
class OfferwallView;
class PopupController;
class StoreController;
class StoreOffer;
class TessarinSessionUISubsystem;
class UserDataController;
class VantorFeaturesStatusMonitor;

// Opens the advert network's wall of offers. What the player earns there arrives at the backend as a balance. When the
// wall closes, the manager spends that balance on a hidden offer of the store, which turns it into rewards.
//
// A credit that comes too late for that stays with the backend until the wall closes again.
class OfferwallManager final : public Service, public IDisposable {
 public:
  struct Dependencies {
    std::shared_ptr<UserDataController> userData;
    std::shared_ptr<BackendCore> backendCore;
    std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
    std::shared_ptr<PopupController> popupController;
    std::shared_ptr<StoreController> storeController;
    std::shared_ptr<const VantorFeaturesStatusMonitor> featuresStatusMonitor;
    std::shared_ptr<const GameDefinitions> gameDefinitions;
  };
  explicit OfferwallManager(Dependencies dependencies);
  void Dispose() override;  // No rewards are collected afterwards.

  bool CheckIfOfferwallIsAvailable() const;
  bool TryShowOfferwall(Text sourceViewId);  // Shows a popup when it is not available.
  void ShowOfferwall() const;                // Only asks the advert network.

  // The first offer that costs the wall's currency, or null.
  std::shared_ptr<StoreOffer> GetOfferwallHiddenStoreOffer();

 private:
  void HandleOfferwallClosed();
  void CloseView();
  Task<> RetryPurchaseOfferwallOfferTask(std::stop_token token);
  Task<> PurchaseOfferwallOfferAsync(Text storeOfferId, std::int32_t wantedQuantity);
  void HandleDooberFinished(const Text& currencyId);

  Dependencies _with;
  std::shared_ptr<StoreOffer> _offerwallHiddenStoreOffer;
  std::stop_source _tokenSource;  // Stops the collection that is under way.
  Ref<OfferwallView> _offerwallView;
};

}  // namespace Tessarin
