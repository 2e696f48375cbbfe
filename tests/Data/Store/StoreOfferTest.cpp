/*
 * Reads a store offer through its present tier. The definition holds the tiers, and a separate
 * state from the backend says which one is current and when each began. Until a state with a valid
 * tier index arrives, the offer answers with defaults. Store products are filtered by platform.
 */
#include "Data/Store/StoreOffer.h"

#include "engine/reflection/Records.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

class StoreOfferTest : public LoopTest {
 protected:
  const std::shared_ptr<StoreOffer> offer =
      StoreOffer::CreateFrom(reflect::fromJson<StoreOfferDefinition>(R"({
    "id": "Pack", "enabled": true, "tiers": [
      {"premiumStoreRef": [{"platformId": "iOS", "productId": "a"}, {"platformId": "Android", "productId": "b"}],
       "gameSpecificData": {"category": "First"}},
      {"premiumStoreRef": [{"platformId": "GooglePlayStore", "productId": "c"}, {"platformId": "android", "productId": "d"}],
       "gameSpecificData": {"category": "Second"}}]})"),
                             nullptr);
};

TEST_F(StoreOfferTest, WithoutAStateThatFitsItIsNotOnOffer) {
  // No state at all, an index below the first tier and one past the last, as only 0 and 1 exist.
  // The purchase limit of 3 is ignored as well, because it belongs to a state that doesn't fit.
  for (const std::optional<int> tier : {std::optional<int>(), std::optional(-1), std::optional(2)}) {
    if (tier) offer->UpdateState(StoreOfferStateData{.tierIndex = *tier, .purchaseLimitAmount = 3});
    EXPECT_FALSE(offer->IsEnabled());
    EXPECT_FALSE(offer->IsPremium());
    EXPECT_TRUE(offer->IsInStoreIfUnavailable());
    EXPECT_EQ(offer->GetCategory(), "DEFAULT");
    EXPECT_EQ(offer->GetBadge(), "");
    EXPECT_EQ(offer->GetTierIndex(), 0);
    EXPECT_EQ(offer->GetPurchaseLimitCount(), 0);
    EXPECT_EQ(offer->GetStartTime(), 0);
  }
}

TEST_F(StoreOfferTest, ReadsThePresentTierAndOnlyTheProductsOfThisPlatform) {
  // The offer shares this state and doesn't copy it, so the reset below can be seen from here.
  const Shared<StoreOfferStateData> state = StoreOfferStateData{.tierIndex = 1, .tiers = {{100}, {200}}};
  offer->UpdateState(state);
  EXPECT_EQ(offer->GetCategory(), "Second");
  EXPECT_EQ(offer->GetStartTime(), 200);
  EXPECT_EQ(offer->GetPremiumStoreRef()->productId, "c");

  offer->ResetTier();
  EXPECT_EQ(state->tierIndex, 0);
  EXPECT_EQ(offer->GetStartTime(), 100);
  // Tier 0 has store products and so is premium, although none of them is for this platform.
  EXPECT_TRUE(offer->IsPremium());
  EXPECT_FALSE(offer->GetPremiumStoreRef());
  // This list covers all tiers: "d" belongs to tier 1, while the present one is tier 0.
  EXPECT_EQ(offer->GetAllPremiumStoreRefs().back().productId, "d");
  EXPECT_EQ(offer->GetAllPremiumStoreRefs().size(), 2u);
}

}  // namespace
}  // namespace Tessarin
