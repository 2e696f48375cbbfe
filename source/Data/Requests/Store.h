#pragma once
#include "Data/Requests/TessarinRequest.h"
#include "framework/Vantor/API/Models/Purchases.h"

namespace Tessarin {

struct GetStoreOffersRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/store/getAllOffers"};
};

struct PurchaseStoreOfferRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/store/purchaseOffer/{offerId}"};
  struct Path {
    Required<Text> offerId;
  } path;
  Shared<Models::PurchasePost> body;
};

struct PurchaseScaledStoreOfferRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/store/purchaseScaledOffer/{offerId}"};
  struct Path {
    Required<Text> offerId;
  } path;
  Shared<Models::PurchasePost> body;
};

// A purchase with real money begins with an attempt on the backend, continues in the device's store, and ends
// with the proof of payment. Unfinished purchases are found among the attempts. The first two requests have
// answers of their own types.

struct GetPremiumPurchaseAttemptsRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/store/premium/attempts"};
  using Success = List<StorePurchaseAttemptData>;
};

struct StartPremiumPurchaseAttemptRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/store/premium/startAttempt"};
  using Success = StorePurchaseAttemptData;
  Shared<StorePurchaseAttemptData> body;
};

struct CompletePremiumPurchaseAttemptRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/store/premium/completeAttempt/{offerId}"};
  struct Path {
    Required<Text> offerId;
  } path;
  struct Body {
    Shared<Models::PremiumPurchasePost> purchaseBody;
    Text productId;
  };
  Shared<Body> body;
};

// Does all of this in one step.
struct PurchasePremiumStoreOfferRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/store/offers/premium/{offerId}"};
  struct Success {
    struct Added {
      List<Models::ReceivedReward> receivedRewardList;
    };
    struct Deducted {
      List<Models::CostItem> processedCosts;
    };
    StoreOfferStateData offer;
    Added added;
    Deducted deducted;
  };
  struct Path {
    Required<Text> offerId;
  } path;
  Shared<Models::PremiumPurchasePost> body;
};

}  // namespace Tessarin
