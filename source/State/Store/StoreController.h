#pragma once
#include "Data/Store/StoreOffer.h"
#include "Data/Store/StorePurchaseResult.h"
#include "framework/IDisposable.h"
#include "framework/NetworkService/Lock.h"
#include "framework/Notifications/INotificationSource.h"
#include "framework/Vantor/Core/VantorResponseDataDistributor.h"

namespace Aldoran::Network {
class IJSONSerializer;
}

namespace Aldoran::Vantor::Login {
class VantorLogin;
}

namespace Tessarin {

class BackendCore;
class ErrorHandler;
class GameDefinitions;
class PopupController;
class PremiumPurchaseController;
class UserDataController;
class VantorPurchaseController;

// The store of a session. It has all offers, decides which of them can be bought, and buys them.
//
//   const StorePurchaseResult result = co_await store->PurchaseAsync("Offer_Coins");
//
// An offer that costs adverts is bought in the same way, after AdManager::TryShowAdAsync() has returned true.
class StoreController final : public Service,
                              public Aldoran::Notifications::INotificationsSource,
                              public Aldoran::Vantor::Core::IVantorDataHandler,
                              public IDisposable {
 public:
  static inline const Aldoran::Network::Lock kLock{"StoreController"};
  static constexpr int kConflictErrorCode = 409;

  struct Dependencies {
    std::shared_ptr<const GameDefinitions> gameDefinitions;
    std::shared_ptr<UserDataController> userData;
    std::shared_ptr<BackendCore> backendCore;
    std::shared_ptr<const Aldoran::Network::IJSONSerializer> jsonSerializer;
    Ref<ErrorHandler> errorHandler;
    std::shared_ptr<PopupController> popupController;
    std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> vantorLogin;
  };
  explicit StoreController(Dependencies dependencies);
  void Dispose() override;

  // Creates the offers, fetches their states and starts the phone's store. Returns false when the phone's
  // store has not started, so that nothing can be bought with real money.
  Task<bool> InitializeAsync();

  const StoreOffers& GetStoreOffers() const { return _storeOffers; }
  Event<> OnOfferStatesUpdated;

  // Whether the shop shows the offer and it can be bought.
  bool IsStoreOfferAvailable(const StoreOffer& offer) const;
  // Checks the offer's product, its limits and its cost.
  bool CanPurchaseStoreOffer(const StoreOffer& offer) const;
  // Checks only the first cost. The alternative price is enough, too.
  bool CanAffordStoreOffer(const IStoreOffer& offer) const;
  bool IsFreeAndPurchasable(const IStoreOffer& offer) const;

  // An offer that is unknown or can't be bought fails silently. Other failures show a popup with their message, except for
  // conflicts. The popup says when the player has paid all the same, or may have.
  Task<StorePurchaseResult> PurchaseAsync(Text storeOfferId);
  Task<StoreScaledPurchaseResult> PurchaseScaledAsync(Text storeOfferId, std::int32_t wantedQuantity);

  // Returns one for each offer that has a template and whose cooldown is running.
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

  void ReceiveUpdatedData(const Json& data) override;
  void ReceiveDeletedData(const Json& data) override;  // Removes the offers for the rest of the session.

 private:
  Task<> FetchPurchaseAttempts();
  Task<> FetchOfferStates();
  void UpdateStoreOffers();
  void UpdateOverridesInStoreOffers();
  std::shared_ptr<StoreOffer> FindPurchasable(std::string_view id) const;
  void ReportFailure(const StorePurchaseResult& result) const;

  Dependencies _with;
  StoreOffers _storeOffers;
  std::shared_ptr<Map<StorePurchaseAttemptData>> _purchaseAttempts;
  std::shared_ptr<VantorPurchaseController> _vantorStoreController;
  std::shared_ptr<PremiumPurchaseController> _premiumStoreController;
};

}  // namespace Tessarin
