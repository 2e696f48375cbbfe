/*
 * Joins an offer's fixed definition with the player's changing state, whose tier index selects the
 * tier that the getters read. HasState guards that index, and GetTier falls back to a shared empty
 * tier, so callers can read an offer before its first state arrives.
 */
#include "Data/Store/StoreOffer.h"

#include "framework/Vantor/API/Models/StoreId.h"

namespace Tessarin {
namespace {

bool IsForThisPlatform(const PremiumStoreRef& reference) {
  return Models::StoreId::From(reference.platformId) == Models::StoreId::GooglePlay;
}

const StoreOfferTier& TierWithoutState() {
  // Static, because the getters return references into the tier, which must stay valid after the
  // call.
  static const StoreOfferTier tier{.costs = noItems,
                                   .rewards = noItems,
                                   .gameSpecificData = {.category = "DEFAULT",
                                                        .focus = "DEFAULT",
                                                        .requirements = noItems,
                                                        .secondaryCosts = noItems,
                                                        .bonusRewards = noItems,
                                                        .isInStoreIfUnavailable = true}};
  return tier;
}

}  // namespace

std::shared_ptr<StoreOffer> StoreOffer::CreateFrom(StoreOfferDefinition definition,
                                                   Ref<IPremiumProducts> premiumController) {
  auto offer = std::make_shared<StoreOffer>();
  offer->_definition = std::move(definition);
  offer->_premiumController = std::move(premiumController);
  return offer;
}

void StoreOffer::UpdateState(Shared<StoreOfferStateData> state) {
  // Compared before the move empties the parameter. The warning thus comes once for each new
  // record, not at each update with the same one.
  const bool isNew = state != _state;
  _state = std::move(state);
  if (isNew && _state && !HasState())
    logWarning("The offer " + GetId() + " has no tier " + std::to_string(_state->tierIndex));
}

void StoreOffer::ResetTier() {
  // The record is shared with the player's data, so the reset shows there too.
  if (_state) _state->tierIndex = 0;
}

bool StoreOffer::HasState() const {
  // With 3 tiers, only 0 to 2 pass. GetTier relies on this before it indexes.
  return _state && _state->tierIndex >= 0 && std::cmp_less(_state->tierIndex, _definition.tiers.size());
}

const StoreOfferTier& StoreOffer::GetTier() const {
  return HasState() ? _definition.tiers[_state->tierIndex] : TierWithoutState();
}

std::int64_t StoreOffer::GetStartTime() const {
  // The state has its own list of tiers, which may be shorter than the definition's.
  if (!HasState() || std::cmp_greater_equal(_state->tierIndex, _state->tiers.size())) return 0;
  return _state->tiers[_state->tierIndex].startTimestamp;
}

const PremiumStoreRef* StoreOffer::GetPremiumStoreRef() const {
  const List<PremiumStoreRef>& references = GetTier().premiumStoreRef;
  const auto* found = std::ranges::find_if(references, IsForThisPlatform);
  return found == references.end() ? nullptr : found;
}

std::vector<PremiumStoreRef> StoreOffer::GetAllPremiumStoreRefs() const {
  std::vector<PremiumStoreRef> references;
  // Goes through every tier, so a product used by two tiers appears twice.
  for (const StoreOfferTier& tier : _definition.tiers)
    std::ranges::copy_if(tier.premiumStoreRef, std::back_inserter(references), IsForThisPlatform);
  return references;
}

const StoreProduct* StoreOffer::GetPremiumProduct() const {
  const PremiumStoreRef* reference = GetPremiumStoreRef();
  return reference && _premiumController ? _premiumController->GetProduct(reference->productId) : nullptr;
}

}  // namespace Tessarin
