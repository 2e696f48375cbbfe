/*
 * Implements the offer interface on plain public fields, so that a test can set a value and the
 * next call of a getter returns it. The getters read the definition, the tier, the tier's
 * game-specific data or a field of the offer itself. Nothing is calculated from other values or
 * cached, apart from IsPremium, which looks at the tier's store reference. Values that belong
 * together, such as a limit and its count, have to be set together by the test.
 */
#pragma once
#include "Data/Store/IStoreOffer.h"

namespace Tessarin {

// An offer that the shop shows, unless a test changes its values.
struct FakeOffer final : IStoreOffer {
  // Only the id, the enabled flag and the category are set here. The other fields keep their
  // defaults.
  explicit FakeOffer(const char* id) : definition{.id = id, .enabled = true} { shown.category = "Packs"; }

  StoreOfferDefinition definition;
  StoreOfferTier tier;
  // A shortcut into the tier above, which must be declared before it. Share an offer by pointer or
  // reference instead of copying it, because the reference in a copy would still lead to the first
  // offer's tier.
  StoreOfferTierMetaData& shown = tier.gameSpecificData;
  std::int32_t purchases = 0;
  std::int64_t limitTimestamp = 0;  // The time from which purchases are counted.
  std::int64_t startTime = 0;
  // Null means that this offer replaces no other.
  std::shared_ptr<IStoreOffer> overridden;

  std::int32_t GetPriority() const override { return shown.priority; }
  Text GetCategory() const override { return shown.category; }
  std::int32_t GetSubCategory() const override { return shown.subCategory; }
  Text GetItemSize() const override { return shown.itemSize; }
  Text GetFocus() const override { return shown.focus; }
  Text GetId() const override { return definition.id; }
  bool IsEnabled() const override { return definition.enabled; }
  // A store reference in the tier is enough to make the offer premium. GetPremiumProduct still
  // returns null then.
  bool IsPremium() const override { return !tier.premiumStoreRef.empty(); }
  Text GetSprite() const override { return shown.sprite; }
  Text GetHighlight() const override { return shown.highlight; }
  Text GetBadge() const override { return shown.badge; }
  // The lists are returned by reference, so they live as long as the offer and show later changes.
  const List<Requirement>& GetRequirements() const override { return shown.requirements; }
  StoreOfferPurchaseLimit GetPurchaseLimit() const override { return definition.purchaseLimit; }
  // Reports the count as the test has set it; buying does not raise it here.
  std::int32_t GetPurchaseLimitCount() const override { return purchases; }
  std::int64_t GetPurchaseLimitTimestamp() const override { return limitTimestamp; }
  StoreOfferTimeLimit GetTimeLimit() const override { return tier.timeLimit; }
  // Independent of GetStartDate, which comes from the definition.
  std::int64_t GetStartTime() const override { return startTime; }
  const List<Cost>& GetCosts() const override { return tier.costs; }
  const List<Cost>& GetSecondaryCosts() const override { return shown.secondaryCosts; }
  const List<Reward>& GetRewards() const override { return tier.rewards; }
  const List<Reward>& GetBonusRewards() const override { return shown.bonusRewards; }
  bool IsSimpleOffer() const override { return shown.isSimpleOffer; }
  const StoreProduct* GetPremiumProduct() const override { return nullptr; }
  bool IsHiddenInStore() const override { return shown.isHiddenInStore; }
  bool IsPromo() const override { return shown.isPromo; }
  std::shared_ptr<IStoreOffer> GetOverridenOffer() const override { return overridden; }
  Text GetPromoLocKey() const override { return shown.promoLocKey; }
  Text GetNotificationTemplateId() const override { return shown.notificationTemplateId; }
  Text GetNameOverridenLocKey() const override { return shown.nameOverridenLocKey; }
  Text GetDescOverridenLocKey() const override { return shown.descOverridenLocKey; }
  Text GetStaminaId() const override { return shown.staminaId; }
  Text GetEventId() const override { return shown.eventId; }
  Text GetEventStartDateOverride() const override { return shown.eventStartDateOverride; }
  Text GetEventEndDateOverride() const override { return shown.eventEndDateOverride; }
  std::int64_t GetPreviewDate() const override { return definition.previewDate; }
  std::int64_t GetStartDate() const override { return definition.startDate; }
  std::int64_t GetEndDate() const override { return definition.endDate; }
  std::int64_t GetExpirationDate() const override { return definition.expirationDate; }
  bool GetIgnoreNewTag() const override { return shown.ignoreNewTag; }
  Text GetFindDataId() const override { return shown.findDataId; }
  bool IsInStoreIfUnavailable() const override { return shown.isInStoreIfUnavailable; }
  // Keeps the tier, so the values of the test survive a reset.
  void ResetTier() override {}
};

}  // namespace Tessarin
