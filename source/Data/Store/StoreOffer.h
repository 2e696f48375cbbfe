#pragma once
#include "Data/Models/StoreOffers.h"
#include "Data/Store/IStoreOffer.h"

namespace Tessarin {

// The products of the phone's store.
class IPremiumProducts {
 public:
  virtual ~IPremiumProducts() = default;
  virtual const StoreProduct* GetProduct(std::string_view id) const = 0;  // Returns null when there is none.
};

// An offer, for a whole session. The StoreController creates it, and passes it each new state from the
// backend.
//
// Without a state, or when the definition lacks the state's tier, the offer is not enabled and has no costs
// or rewards.
class StoreOffer final : public IStoreOffer {
 public:
  static std::shared_ptr<StoreOffer> CreateFrom(StoreOfferDefinition definition,
                                                Ref<IPremiumProducts> premiumController);

  const StoreOfferDefinition& GetDefinition() const { return _definition; }
  void UpdateState(Shared<StoreOfferStateData> state);
  std::int32_t GetTierIndex() const { return HasState() ? _state->tierIndex : 0; }
  void ResetTier() override;

  // The products of this platform's store: that of the present tier, or null, and those of all tiers.
  const PremiumStoreRef* GetPremiumStoreRef() const;
  std::vector<PremiumStoreRef> GetAllPremiumStoreRefs() const;
  const StoreProduct* GetPremiumProduct() const override;

  std::shared_ptr<IStoreOffer> GetOverridenOffer() const override { return _overridenOffer.lock(); }
  void SetOverridenOffer(const std::shared_ptr<IStoreOffer>& offer) { _overridenOffer = offer; }

  Text GetId() const override { return _definition.id; }
  bool IsEnabled() const override { return _definition.enabled && HasState(); }
  StoreOfferPurchaseLimit GetPurchaseLimit() const override { return _definition.purchaseLimit; }
  std::int64_t GetPreviewDate() const override { return _definition.previewDate; }
  std::int64_t GetStartDate() const override { return _definition.startDate; }
  std::int64_t GetEndDate() const override { return _definition.endDate; }
  std::int64_t GetExpirationDate() const override { return _definition.expirationDate; }

  std::int32_t GetPurchaseLimitCount() const override { return HasState() ? _state->purchaseLimitAmount : 0; }
  std::int64_t GetPurchaseLimitTimestamp() const override {
    return HasState() ? _state->purchaseLimitTimestamp.value_or(0) : 0;
  }
  std::int64_t GetStartTime() const override;

  bool IsPremium() const override { return !GetTier().premiumStoreRef.empty(); }
  StoreOfferTimeLimit GetTimeLimit() const override { return GetTier().timeLimit; }
  const List<Cost>& GetCosts() const override { return GetTier().costs; }
  const List<Reward>& GetRewards() const override { return GetTier().rewards; }

  const List<Requirement>& GetRequirements() const override { return GetMeta().requirements; }
  const List<Cost>& GetSecondaryCosts() const override { return GetMeta().secondaryCosts; }
  const List<Reward>& GetBonusRewards() const override { return GetMeta().bonusRewards; }
  bool IsSimpleOffer() const override { return GetMeta().isSimpleOffer; }
  bool IsHiddenInStore() const override { return GetMeta().isHiddenInStore; }
  bool IsPromo() const override { return GetMeta().isPromo; }
  bool GetIgnoreNewTag() const override { return GetMeta().ignoreNewTag; }
  bool IsInStoreIfUnavailable() const override { return GetMeta().isInStoreIfUnavailable; }
  std::int32_t GetPriority() const override { return GetMeta().priority; }
  std::int32_t GetSubCategory() const override { return GetMeta().subCategory; }
  Text GetSprite() const override { return GetMeta().sprite; }
  Text GetHighlight() const override { return GetMeta().highlight; }
  Text GetBadge() const override { return GetMeta().badge; }
  Text GetPromoLocKey() const override { return GetMeta().promoLocKey; }
  Text GetNotificationTemplateId() const override { return GetMeta().notificationTemplateId; }
  Text GetNameOverridenLocKey() const override { return GetMeta().nameOverridenLocKey; }
  Text GetDescOverridenLocKey() const override { return GetMeta().descOverridenLocKey; }
  Text GetStaminaId() const override { return GetMeta().staminaId; }
  Text GetEventId() const override { return GetMeta().eventId; }
  Text GetEventStartDateOverride() const override { return GetMeta().eventStartDateOverride; }
  Text GetEventEndDateOverride() const override { return GetMeta().eventEndDateOverride; }
  Text GetFindDataId() const override { return GetMeta().findDataId; }
  Text GetCategory() const override { return GetMeta().category; }
  Text GetItemSize() const override { return GetMeta().itemSize; }
  Text GetFocus() const override { return GetMeta().focus; }

 private:
  bool HasState() const;
  const StoreOfferTier& GetTier() const;
  const StoreOfferTierMetaData& GetMeta() const { return GetTier().gameSpecificData; }

  StoreOfferDefinition _definition;    // A copy, because new content may arrive during the session.
  Shared<StoreOfferStateData> _state;  // The same record as in the player's data.
  Ref<IPremiumProducts> _premiumController;
  std::weak_ptr<IStoreOffer> _overridenOffer;
};

// By id, in the order of the content.
using StoreOffers = Map<std::shared_ptr<StoreOffer>>;

}  // namespace Tessarin
