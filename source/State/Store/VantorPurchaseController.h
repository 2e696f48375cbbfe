#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Store/StorePurchaseResult.h"
#include "framework/NetworkService/Request.h"
#include "framework/Vantor/API/Models/Purchases.h"

namespace Aldoran::Vantor::Economy {
class VantorEconomy;
}

namespace Tessarin {

class BackendCore;
class ErrorHandler;
class StoreOffer;

// The proof of payment in the format of the phone's store.
struct PurchaseReceipt {
  Text Store;  // "GooglePlay", "AppleAppStore" or "fake".
  Text TransactionID;
  Text Payload;  // The format depends on the store.

  static PurchaseReceipt Read(std::string_view text);  // Throws FormatError.
};

// Sends purchases to the backend. When the tasks end, the player's data has been updated.
class VantorPurchaseController final : public Service {
 public:
  using Offer = std::shared_ptr<const StoreOffer>;

  VantorPurchaseController(std::shared_ptr<BackendCore> backendCore,
                           Ref<Aldoran::Vantor::Economy::VantorEconomy> economy,
                           Ref<ErrorHandler> errorHandler);

  // These pay the offer's first cost. While the request is being sent, it is subtracted from the foreseen
  // balance.
  Task<StorePurchaseResult> PurchaseAsync(Offer offer);
  Task<StoreScaledPurchaseResult> PurchaseScaledAsync(Offer offer, std::int32_t wantedQuantity);

  // The requests before and after the payment in the phone's store. A receipt that the backend has accepted
  // before counts as a success without rewards.
  Task<std::optional<StorePurchaseAttemptData>> StartPremiumPurchaseAttemptAsync(Text productId, Offer offer);
  enum class Manner { UntilAnswered, OnceAndSilently };
  Task<StorePurchaseResult> PremiumPurchaseAsync(Text offerId, Text productId, std::string receipt,
                                                 float userLocalPrice, Text userLocalCurrency, Manner manner);

  static Text ConvertStoreNameToVantorStoreId(const Text& storeName);
  static Models::PremiumPurchasePostOptions CreatePremiumPurchaseOptionsFrom(const Text& productId,
                                                                             const PurchaseReceipt& receipt);
  Task<bool> PremiumPurchaseRetryHandler(bool timedOut, int currentTryIndex, int totalRetries,
                                         std::shared_ptr<TessarinWebRequestOperation> operation);

 private:
  template <class TEndpoint>
  Task<std::shared_ptr<Network::RequestOf<TEndpoint>>> SendPurchase(Offer offer, std::int32_t quantity);
  bool IsReceiptAlreadyUsed(const Network::IRequestOperation* operation) const;

  std::shared_ptr<BackendCore> _backendCore;
  Ref<Aldoran::Vantor::Economy::VantorEconomy> _vantorEconomy;
  Ref<ErrorHandler> _errorHandler;
};

}  // namespace Tessarin
