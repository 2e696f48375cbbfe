#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/API/Models/Store.h"

namespace Aldoran::Vantor::API::Store {

struct GetOffers {
  static constexpr Endpoint endpoint{Get, "/store/offers"};
  using Success = List<Models::Offer>;
};

struct PurchaseOffer {
  static constexpr Endpoint endpoint{Post, "/store/offers/{offerId}"};
  using Success = Models::OfferPurchaseResponse;
  struct Path {
    Required<Text> offerId;
  } path;
};

struct PurchasePremiumOffer {
  static constexpr Endpoint endpoint{Post, "/store/offers/premium/{offerId}"};
  using Success = Models::PremiumOfferPurchaseResponse;
  struct Path {
    Required<Text> offerId;
  } path;
  Shared<Models::PremiumPurchasePost> body;
};

}  // namespace Aldoran::Vantor::API::Store
