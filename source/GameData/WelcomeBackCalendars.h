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

// Gives rewards for each day on which a player comes back.
struct WelcomeBackCalendar {
  Text id;
  List<WelcomeBackCalendarDay> days;
  List<WelcomeBackCatchUpCosts> catchUpCosts;  // The prices of catching up on missed days.
  bool isEnabled = false;                      // The tab of a disabled calendar can't be selected.
  bool isHidden = false;                       // A hidden calendar has no tab.
  bool isLoopingAfterCompletion = false;       // A calendar that doesn't loop is hidden once it is completed.
  bool canBePurchasedInTheWelcomeBackView = false;
  std::int32_t priority = 0;                  // The calendar with the lowest priority is the default one.
  Id<StoreOfferDefinition> shopOfferId = "";  // The offer that unlocks the calendar; empty when it is free.
  List<Requirement> displayRequirements;
  bool allowMissedDays = false;  // Whether missed days can be caught up on.
  bool sendRewardsToInbox = false;
  Text layout;
  Text type;
  // Each of these replaces a text key that is otherwise built from the calendar's id.
  Text calendarNameLocKeyOverride = "";
  Text calendarDescriptionLocKeyOverride = "";
  Text calendarTabLocKeyOverride = "";
  Text unlockedSpriteId;
  Text lockedSpriteId = "";
  Text lockedTitleLocIdOverride = "";
  Text lockedDescriptionLocIdOverride = "";
};

}  // namespace DataModels
