#pragma once
#include "GameData/Common.h"
#include "GameData/Rewards.h"

namespace DataModels {

struct StoreOfferDefinition;

struct WelcomeBackCalendarDay {
  Text id;
  Id<ProgressionRewardList> progressiveRewardsArrayId;
  Id<FindData> findDataId = "";
  bool isHighlight = false;
};
struct WelcomeBackCatchUpCosts {
  Text id;
  List<Cost> costs;
};

// Rewards for each day on which a player comes back.
struct WelcomeBackCalendar {
  Text id;
  List<WelcomeBackCalendarDay> days;
  List<WelcomeBackCatchUpCosts> catchUpCosts;  // for missed days
  bool isEnabled = false;                      // otherwise its tab can't be selected
  bool isHidden = false;                       // it has no tab
  bool isLoopingAfterCompletion = false;       // otherwise it is hidden at the end
  bool canBePurchasedInTheWelcomeBackView = false;
  std::int32_t priority = 0;                  // the lowest is the usual one
  Id<StoreOfferDefinition> shopOfferId = "";  // unlocks it; empty when it is free
  List<Requirement> displayRequirements;
  bool allowMissedDays = false;  // they can be caught up
  bool sendRewardsToInbox = false;
  Text layout;
  Text type;
  Text calendarNameLocKeyOverride = "";  // in place of the keys that are made of its id, as all overrides
  Text calendarDescriptionLocKeyOverride = "";
  Text calendarTabLocKeyOverride = "";
  Text unlockedSpriteId;
  Text lockedSpriteId = "";
  Text lockedTitleLocIdOverride = "";
  Text lockedDescriptionLocIdOverride = "";
};

}  // namespace DataModels
