#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct StoreOfferDefinition;

// A moment at which sales may pop up.
struct CutPoint {
  Text location;    // "Shop", "Sanctuary", "HandlerRoster", "DinoRoster", "MissionCompleted" …
  Text enter_Exit;  // "Enter" or "Exit".
};

// The sale is shown less often than this number of times within this number of days.
struct TimeLimit {
  std::int64_t maxDisplayedTime = 0;
  std::int64_t daysBeforeRefresh = 0;
};

// An advertisement for an offer.
struct Sale {
  Text id;
  bool enabled = false;
  List<CutPoint> cutPoints;
  std::int64_t cooldown = 0;  // Seconds before the sale may be shown again.
  List<TimeLimit> timeLimits;
  std::int32_t priority = 0;  // The lowest comes first.
  Id<StoreOfferDefinition> shopOfferId;
  List<Requirement> requirements;
  bool isDirectPurchase = false;  // It sells the offer itself instead of opening the shop.
  Text overrideSprite;
};

// Returns the sale to show at a moment: the one with the lowest priority of those that may be shown and,
// among equals, the last one. Null when there is none.
const Sale* ChooseSale(const Map<Sale>&, const CutPoint& moment,
                       const std::function<bool(const Sale&)>& mayShow);

}  // namespace DataModels
