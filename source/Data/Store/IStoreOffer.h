#pragma once
#include "GameData/StoreOffers.h"

namespace engine {
struct StoreProduct;
}

namespace Tessarin {

// An entry of the shop, with its position.
class IStoreItem {
 public:
  virtual ~IStoreItem() = default;

  virtual std::int32_t GetPriority() const = 0;  // The position within the section.
  virtual Text GetCategory() const = 0;  // The tab of the shop. An offer without a category is never shown.
  virtual std::int32_t GetSubCategory() const = 0;
  virtual Text GetItemSize() const = 0;
  virtual Text GetFocus() const = 0;
};

// An entry that isn't an offer but a heading. Its size is "Category" or "SubCategory".
struct StoreItem final : IStoreItem {
  std::int32_t Priority = 0;
  Text Category;
  std::int32_t SubCategory = 0;
  Text ItemSize;
  Text Focus;

  std::int32_t GetPriority() const override { return Priority; }
  Text GetCategory() const override { return Category; }
  std::int32_t GetSubCategory() const override { return SubCategory; }
  Text GetItemSize() const override { return ItemSize; }
  Text GetFocus() const override { return Focus; }
};

// An offer at its present tier for this player: its definition (GameData/StoreOffers.h explains the values)
// together with the backend's state. Times are Unix seconds.
class IStoreOffer : public IStoreItem {
 public:
  virtual Text GetId() const = 0;
  virtual bool IsEnabled() const = 0;
  virtual bool IsPremium() const = 0;  // Whether it is paid with real money.
  virtual Text GetSprite() const = 0;
  virtual Text GetHighlight() const = 0;
  virtual Text GetBadge() const = 0;
  // All of them must be met, whatever their operators.
  virtual const List<Requirement>& GetRequirements() const = 0;

  virtual StoreOfferPurchaseLimit GetPurchaseLimit() const = 0;
  // The number of purchases that count for the limit.
  virtual std::int32_t GetPurchaseLimitCount() const = 0;
  virtual std::int64_t GetPurchaseLimitTimestamp() const = 0;
  virtual StoreOfferTimeLimit GetTimeLimit() const = 0;  // The time is counted from GetStartTime().
  virtual std::int64_t GetStartTime() const = 0;         // When the present tier began for this player.

  virtual const List<Cost>& GetCosts() const = 0;
  virtual const List<Cost>& GetSecondaryCosts() const = 0;
  virtual const List<Reward>& GetRewards() const = 0;
  virtual const List<Reward>& GetBonusRewards() const = 0;
  virtual bool IsSimpleOffer() const = 0;
  // Null when the phone's store has no product for it.
  virtual const StoreProduct* GetPremiumProduct() const = 0;

  virtual bool IsHiddenInStore() const = 0;
  virtual bool IsPromo() const = 0;
  // The offer that this one replaces while it is shown.
  virtual std::shared_ptr<IStoreOffer> GetOverridenOffer() const = 0;
  virtual Text GetPromoLocKey() const = 0;
  virtual Text GetNotificationTemplateId() const = 0;
  virtual Text GetNameOverridenLocKey() const = 0;
  virtual Text GetDescOverridenLocKey() const = 0;
  virtual Text GetStaminaId() const = 0;

  virtual Text GetEventId() const = 0;
  virtual Text GetEventStartDateOverride() const = 0;
  virtual Text GetEventEndDateOverride() const = 0;
  // The offer's own dates; 0 when it has none.
  virtual std::int64_t GetPreviewDate() const = 0;
  virtual std::int64_t GetStartDate() const = 0;
  virtual std::int64_t GetEndDate() const = 0;
  virtual std::int64_t GetExpirationDate() const = 0;

  virtual bool GetIgnoreNewTag() const = 0;
  virtual Text GetFindDataId() const = 0;
  virtual bool IsInStoreIfUnavailable() const = 0;  // Whether it stays listed while its cooldown is running.

  virtual void ResetTier() = 0;  // Returns to the first tier.
};

}  // namespace Tessarin
