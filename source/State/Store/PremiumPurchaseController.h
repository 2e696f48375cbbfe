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
// What breaks off after the charge stays unconfirmed. The phone's store delivers it again at its next start, and it is
// completed then, so that the player gets what he has paid for, even if the offer has ended since. One that has no
// attempt was completed before and only not confirmed; the backend tells. Purchases of other accounts wait until those
// are back.
class PremiumPurchaseController final : public Service,
                                        public PurchaseListener,
                                        public IPremiumProducts,
                                        public IDisposable {
 public:
  PremiumPurchaseController(std::shared_ptr<VantorPurchaseController> vantorPurchaseController,
                            std::shared_ptr<PurchaseAttempts> purchaseAttempts);
  void Dispose() override;  // Stops listening to the phone's store. Waiting callers get a failure.

  // Whether the phone's store has started. Only after a failure does another call start it again.
  Task<bool> InitializeAsync(const StoreOffers& offers, const Text& userId);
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

  bool IsOfAnotherAccount(const StoreProduct& purchased) const;
  std::optional<std::string> FindObstacle(const StoreOffer& offer) const;
  Task<bool> OpenAttempt(Text productId, std::shared_ptr<const StoreOffer> offer);
  // These return false when the backend doesn't answer.
  Task<bool> ProcessPremiumPurchaseAsync(StoreProduct purchased);
  Task<bool> AskAboutHeldPurchase(Text productId);
  Task<StorePurchaseResult> CompleteAsync(StoreProduct purchased);
  void Answer(std::string_view productId, StorePurchaseResult result);

  std::shared_ptr<VantorPurchaseController> _vantorPurchaseController;
  std::shared_ptr<PurchaseAttempts> _purchaseAttempts;
  std::string _accountToken;  // Of the player, for the phone's store.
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
