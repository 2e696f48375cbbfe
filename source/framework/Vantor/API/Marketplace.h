#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Marketplace.h"

namespace Aldoran::Vantor::API::Marketplace {

struct AddMarketplaceLot {
  static constexpr Endpoint endpoint{Post, "/marketplace"};
  using Success = Models::MarketplaceAddResponse;
  Shared<Models::MarketplaceAddRequest> body;
};

struct BuyMarketplaceLot {
  static constexpr Endpoint endpoint{Put, "/marketplace"};
  using Success = Models::MarketplaceBuyResponse;
  Shared<Models::MarketplaceBuyRequest> body;
};

struct GetMarketplaceLot {
  static constexpr Endpoint endpoint{Get, "/marketplace/lot/{sellerId}/{lotId}"};
  using Success = Models::MarketplaceItem;
  struct Path {
    Required<Text> sellerId;
    Required<Text> lotId;
  } path;
};

struct FindAllMarketplaceLot {
  static constexpr Endpoint endpoint{Get, "/marketplace/lots/{sellerId}"};
  using Success = List<Models::MarketplaceItem>;
  struct Path {
    Required<Text> sellerId;
  } path;
};

struct CollectMarketplaceLot {
  static constexpr Endpoint endpoint{Put, "/marketplace/collect/{lotId}"};
  using Success = Models::MarketplaceCollectResponse;
  struct Path {
    Required<Text> lotId;
  } path;
};

struct CollectAllMarketplaceLot {
  static constexpr Endpoint endpoint{Put, "/marketplace/collect"};
  using Success = List<Models::MarketplaceCollectResponse>;
};

struct SearchMarketplace {
  static constexpr Endpoint endpoint{Get, "/marketplace/lots"};
  using Success = Models::MarketplaceSearchResponse;
  struct Query {
    std::optional<float> pageSize;
    std::optional<float> page;
  } query;
};

}  // namespace Aldoran::Vantor::API::Marketplace
