#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct StoreOfferDefinition;

// A moment at which sales may pop up.
struct CutPoint {
  Text location;    // "Shop", "Sanctuary", "HandlerRoster", "DinoRoster", "MissionCompleted" …
  Text enter_Exit;  // "Enter" or "Exit"
};

// A sale is shown fewer than so many times in so many days.
struct TimeLimit {
  std::int64_t maxDisplayedTime = 0;
  std::int64_t daysBeforeRefresh = 0;
};

// Makes players aware of an offer.
struct Sale {
  Text id;
  bool enabled = false;
  List<CutPoint> cutPoints;
  std::int64_t cooldown = 0;  // Seconds before the sale may be shown again.
  List<TimeLimit> timeLimits;
  std::int32_t priority = 0;  // the lowest comes first
  Id<StoreOfferDefinition> shopOfferId;
  List<Requirement> requirements;
  bool isDirectPurchase = false;  // it sells the offer itself instead of leading to the shop
  Text overrideSprite;
};

// The sale to show at a moment: of those that may be shown, the one with the lowest priority, and the last of
// equal ones. Null when there is none.
const Sale* ChooseSale(const Map<Sale>&, const CutPoint& moment,
                       const std::function<bool(const Sale&)>& mayShow);

}  // namespace DataModels
