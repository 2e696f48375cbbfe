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

// Opens the advert network's wall of offers. The backend receives what the player earns there as a balance.
// When the wall closes, the manager spends that balance on a hidden offer of the store, which turns it into
// rewards.
//
// When the balance arrives too late, it stays on the backend until the wall is closed the next time.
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
  void Dispose() override;  // After that, no rewards are collected.

  bool CheckIfOfferwallIsAvailable() const;
  bool TryShowOfferwall(Text sourceViewId);  // Shows a popup when the wall is not available.
  void ShowOfferwall() const;                // Only opens the wall, without any checks.

  // Returns the first offer with a price in the wall's currency, or null.
  std::shared_ptr<StoreOffer> GetOfferwallHiddenStoreOffer();

 private:
  void HandleOfferwallClosed();
  void CloseView();
  Task<> RetryPurchaseOfferwallOfferTask(std::stop_token token);
  Task<> PurchaseOfferwallOfferAsync(Text storeOfferId, std::int32_t wantedQuantity);
  void HandleDooberFinished(const Text& currencyId);

  Dependencies _with;
  std::shared_ptr<StoreOffer> _offerwallHiddenStoreOffer;
  std::stop_source _tokenSource;  // Stops the present collection.
  bool _isPurchaseInProgress = false;
  Ref<OfferwallView> _offerwallView;
};

}  // namespace Tessarin
