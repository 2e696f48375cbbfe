#pragma once
#include "GameData/Common.h"
#include "GameData/Rewards.h"

namespace DataModels {

struct StoreCategory;
struct StoreOfferDefinition;
struct TessarinEvent;

struct StoreOfferPurchaseLimit {
  bool enabled = false;
  std::int32_t amount = 0;    // The purchases allowed within one cooldown.
  std::int32_t cooldown = 0;  // Seconds.
  bool resetTierWhenCooldownReached = false;
};
struct StoreOfferTimeLimit {
  bool enabled = false;
  std::int32_t duration = 0;  // Seconds.
};

// The product of a platform's store.
struct PremiumStoreRef {
  Text platformId;
  Text productId;
};

// How the shop shows an offer, and when.
struct StoreOfferTierMetaData {
  Text sprite = "";
  Id<StoreCategory> category;    // The tab of the shop.
  std::int32_t subCategory = 0;  // The section within the tab.
  Text focus;                    // The name by which links lead to the offer.
  std::int32_t priority = 0;     // The place within the section.
  Text itemSize = "";            // "Medium" when blank, "Large", "ExtraLarge", or "VIP" for the subscription
  Text highlight = "";           // the name of a background
  Text badge = "";               // A text key, like promoLocKey and the last two names below.
  List<Requirement> requirements;
  bool isHiddenInStore = false;
  bool isPromo = false;
  Id<StoreOfferDefinition> overrides = "";  // The offer that this one replaces.
  Text promoLocKey = "";
  Text notificationTemplateId = "";
  List<Cost> secondaryCosts;
  List<Reward> bonusRewards;
  bool isSimpleOffer = false;
  Text nameOverridenLocKey = "";
  Text descOverridenLocKey = "";
  Id<Currency> staminaId = "";  // The stamina currency that the offer refills.
  Id<TessarinEvent> eventId = "";
  bool ignoreNewTag = false;
  Text eventStartDateOverride = "";  // "PreviewDate", "StartDate", "EndDate", "ExpirationDate" or "Custom"
  Text eventEndDateOverride = "";
  Id<FindData> findDataId = "";
  bool isInStoreIfUnavailable = false;
};

struct StoreOfferTier {
  StoreOfferTimeLimit timeLimit;
  EventTriggers eventTriggers;  // Enabled triggers make the offer part of a live event.
  List<Cost> costs;
  List<Reward> rewards;
  List<PremiumStoreRef> premiumStoreRef;  // An offer that has any of these is paid with real money.
  StoreOfferTierMetaData gameSpecificData;
};

// A product of the shop. The player's state says which of its tiers is available now.
struct StoreOfferDefinition {
  Text id;
  bool enabled = false;
  StoreOfferPurchaseLimit purchaseLimit;
  List<StoreOfferTier> tiers;
  std::int64_t previewDate = 0;  // This and the following dates are Unix seconds.
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  std::int64_t expirationDate = 0;
};

struct StoreCategory {
  Text id;  // For example "CalendarPacks", the tab of the calendars.
  std::int32_t priority = 0;
};

}  // namespace DataModels
