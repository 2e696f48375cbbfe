#pragma once
#include <set>

#include "Data/Store/StoreOffer.h"
#include "Data/Store/StorePurchaseResult.h"
#include "engine/services/PurchaseStore.h"
#include "engine/tasks/TaskSource.h"
#include "framework/IDisposable.h"

namespace Tessarin {

class VantorPurchaseController;

// Purchases that were opened on the backend and not completed, by the id of their product.
using PurchaseAttempts = Map<StorePurchaseAttemptData>;

// Sells offers for real money. The backend opens an attempt, the player pays in the phone's store, and the
// backend completes the attempt with the receipt. Only then is the purchase confirmed to the phone's store.
//
// A purchase that is interrupted after the payment stays unconfirmed. The phone's store delivers it again at
// its next start, and then it is completed. So the player gets what he has paid for, even if the offer has
// ended meanwhile. A purchase without an attempt was either completed and only not confirmed, or belongs to
// another account. The backend knows which.
class PremiumPurchaseController final : public Service,
                                        public PurchaseListener,
                                        public IPremiumProducts,
                                        public IDisposable {
 public:
  PremiumPurchaseController(std::shared_ptr<VantorPurchaseController> vantorPurchaseController,
                            std::shared_ptr<PurchaseAttempts> purchaseAttempts);
  void Dispose() override;  // Stops listening to the phone's store. Waiting callers get a failure.

  // Returns whether the phone's store has started. It is started again only after a failure.
  Task<bool> InitializeAsync(const StoreOffers& offers);
  bool IsInitializated() const;
  // Returns the products of the offers, and those that were paid for, even if their offers have ended.
  static std::vector<ProductDefinition> GetProductDefinitions(const StoreOffers& offers,
                                                              const PurchaseAttempts& attempts);

  const StoreProduct* GetProduct(std::string_view id) const override;
  bool ValidateProductIsAvailableToPurchase(std::string_view productId) const;
  // May return null.
  std::shared_ptr<StoreOffer> GetStoreOfferForPurchaseEvent(const StoreProduct& purchased) const;

  // The task always ends with a result, and never throws.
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

  // The purchases for which somebody is waiting, by the id of their product.
  std::map<std::string, TaskSource<StorePurchaseResult>, std::less<>> _activePurchaseOperations;
  std::set<std::string> _activeTransactionIds;  // Transactions that the backend is completing.
  // Purchases that the phone's store has delivered and that are not confirmed, by the id of their product.
  std::map<std::string, StoreProduct, std::less<>> _heldPurchases;
};

}  // namespace Tessarin
