#pragma once
#include <set>

#include "Data/Store/StoreOffer.h"
#include "Data/Store/StorePurchaseResult.h"
#include "engine/services/PurchaseStore.h"
#include "engine/tasks/TaskSource.h"
#include "framework/IDisposable.h"

namespace Tessarin {

class VantorPurchaseController;

// Purchases that the backend has opened and not completed, by the id of their product.
using PurchaseAttempts = Map<StorePurchaseAttemptData>;

// Sells offers for real money. The backend opens an attempt, the phone's store charges the player, the backend
// completes the attempt with the receipt, and only then is the purchase confirmed to the phone's store.
//
// What breaks off after the charge stays unconfirmed. The phone's store delivers it again at its next start, and it is
// completed then, so that the player gets what he has paid for, even if the offer has ended since. One that has no
// attempt was completed before and only not confirmed, or belongs to another account; the backend tells which.
class PremiumPurchaseController final : public Service,
                                        public PurchaseListener,
                                        public IPremiumProducts,
                                        public IDisposable {
 public:
  PremiumPurchaseController(std::shared_ptr<VantorPurchaseController> vantorPurchaseController,
                            std::shared_ptr<PurchaseAttempts> purchaseAttempts);
  void Dispose() override;  // Stops listening to the phone's store. Whoever waits gets a failure.

  // Whether the phone's store has started. Only after a failure does another call start it again.
  Task<bool> InitializeAsync(const StoreOffers& offers);
  bool IsInitializated() const;
  // Those of the offers, and those that were paid for offers that may have ended.
  static std::vector<ProductDefinition> GetProductDefinitions(const StoreOffers& offers,
                                                              const PurchaseAttempts& attempts);

  const StoreProduct* GetProduct(std::string_view id) const override;
  bool ValidateProductIsAvailableToPurchase(std::string_view productId) const;
  std::shared_ptr<StoreOffer> GetStoreOfferForPurchaseEvent(const StoreProduct& purchased) const;  // or null

  // Whatever goes wrong, the task ends with a result.
  Task<StorePurchaseResult> PurchaseAsync(std::shared_ptr<const StoreOffer> offer);

 private:
  void onInitializeFailed(const std::string& reason) override;
  Processing processPurchase(const StoreProduct& purchased) override;
  void onPurchaseFailed(const std::string& productId, const std::string& reason) override;
  void onInitialized() override;

  std::optional<std::string> FindObstacle(const StoreOffer& offer) const;
  Task<bool> OpenAttempt(Text productId, std::shared_ptr<const StoreOffer> offer);
  Task<> ProcessPremiumPurchaseAsync(StoreProduct purchased);
  Task<StorePurchaseResult> CompleteAsync(StoreProduct purchased);
  Task<> AskAboutHeldPurchase(Text productId);
  void Answer(std::string_view productId, StorePurchaseResult result);

  std::shared_ptr<VantorPurchaseController> _vantorPurchaseController;
  std::shared_ptr<PurchaseAttempts> _purchaseAttempts;
  StoreOffers _premiumStoreOffers;
  std::optional<TaskSource<bool>> _initialization;
  bool _isDisposed = false;

  // The purchases that somebody waits for, by the id of their product.
  std::map<std::string, TaskSource<StorePurchaseResult>, std::less<>> _activePurchaseOperations;
  std::set<std::string> _activeTransactionIds;  // Transactions that the backend is completing.
  // What the phone's store has delivered and nobody has confirmed, by the id of its product.
  std::map<std::string, StoreProduct, std::less<>> _heldPurchases;
};

}  // namespace Tessarin
