/*
 * Sells the store's offers and keeps the state of each in the player's record: its tier, when that
 * tier began and how much of the purchase limit is used. A purchase for currency is checked, paid
 * and delivered in one request. A purchase for money is first stored as an attempt and delivered
 * when its receipt arrives. Both end in deliver, which moves the offer to its next tier and gives
 * the rewards of the tier that was bought. The states themselves are created and renewed by
 * updateOffers, triggerOffers and resetOffersOfEvent, and an offer without one can't be bought.
 */
#include "backend/game/Store.h"

#include "Data/Requests/Player.h"
#include "Data/Requests/Store.h"
#include "Data/Rules/EventDates.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/StoreOffers.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/Time.h"
#include "backend/game/Events.h"
#include "backend/game/Game.h"
#include "backend/game/Receipt.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

// An offer in its present state for one player.
struct Offer {
  // The definition is a reference, so it has to outlive the offer.
  const StoreOfferDefinition& definition;
  // This is a copy on purpose. When countPurchase moves the record to the next tier, tier() still
  // returns the one that was bought, and deliver reads the rewards from it afterwards.
  StoreOfferStateData state;

  static Offer of(Player& player, const Text& id) {
    const auto& definition = lookUp(player.definitions.GetStoreOffers(), id, "offer");
    const StoreOfferStateData* state = player.record.offers.find(id);
    // Refusing an offer without tiers here matters to tierIndex, which subtracts 1 from their
    // number.
    if (!state || definition.tiers.empty()) throw Refusal::ofRule("notAvailable", id + " isn't on offer");
    return {definition, *state};
  }

  // Newer content may have fewer tiers than the player has reached.
  std::size_t tierIndex() const {
    // With a stored index of 4 and three tiers left, this gives 2. It needs at least one tier,
    // because 0 - 1 would wrap around to a huge index.
    return std::min(static_cast<std::size_t>(state.tierIndex), definition.tiers.size() - 1);
  }
  const StoreOfferTier& tier() const { return definition.tiers[tierIndex()]; }
  bool isPremium() const { return !tier().premiumStoreRef.empty(); }
};

StoreOfferStateData freshStateOf(const StoreOfferDefinition& definition, std::int64_t now) {
  StoreOfferStateData state{.id = definition.id, .tiers = noItems};
  // Only the first tier starts now. The others hold 0 until enterTier stamps them.
  for (std::size_t tier = 0; tier < definition.tiers.size(); ++tier)
    state.tiers.push_back({tier == 0 ? now : 0});
  return state;
}

// Adds the missing entries first, so that the state has a start time for the tier even if the
// content has gained tiers since the state was made.
void enterTier(StoreOfferStateData& state, std::size_t index, std::int64_t now) {
  while (state.tiers.size() <= index) state.tiers.push_back({});
  // Entering the tier that is already current leaves its start time alone. Otherwise each call of
  // updateOffers, and each purchase at the last tier, would prolong the time limit.
  if (std::cmp_not_equal(state.tierIndex, index)) state.tiers[index].startTimestamp = now;
  state.tierIndex = static_cast<std::int32_t>(index);
}

// The cooldown counts from the timestamp that countPurchase has set. With a cooldown of 3600 and a
// timestamp of 1000, the limit is lifted once now reaches 4600. A cooldown of 0 or less never
// lifts it.
void endCooldownIfDue(const StoreOfferPurchaseLimit& limit, StoreOfferStateData& state, std::int64_t now) {
  if (limit.cooldown <= 0 || !state.purchaseLimitTimestamp ||
      now < *state.purchaseLimitTimestamp + limit.cooldown)
    return;
  state.purchaseLimitAmount = 0;
  // Without a timestamp, the next purchase starts a new cooldown.
  state.purchaseLimitTimestamp.reset();
  if (limit.resetTierWhenCooldownReached) enterTier(state, 0, now);
}

bool isWithinEvent(const Player& player, const Offer& offer) {
  const StoreOfferTierMetaData& data = offer.tier().gameSpecificData;
  // An offer that names no event isn't bound by this check, and isWithinDates alone limits its
  // time.
  if (data.eventId.empty()) return true;
  const TessarinEvent* event = player.content.Events.find(data.eventId);
  if (!event || !UserDataUtils::IsVisible(*event, player.exactTime()) || !isEventAvailable(player, *event))
    return false;
  const EventDates dates = EventDates::At(*event, player.exactTime());
  // The tier's override, the offer's own date and the event's date all go into the choice of each
  // limit. Both limits are inclusive.
  return dates.Choose(data.eventStartDateOverride, offer.definition.startDate, dates.StartDate) <=
             player.now() &&
         player.now() <=
             dates.Choose(data.eventEndDateOverride, offer.definition.endDate, dates.ExpirationDate);
}

bool isWithinDates(const Offer& offer, std::int64_t now) {
  const StoreOfferDefinition& definition = offer.definition;
  const StoreOfferTimeLimit& limit = offer.tier().timeLimit;
  // An endDate of 0 or less means that there is no end. The time limit counts from the start of
  // the present tier: begun at 1000 with a duration of 600, it is on sale up to and including
  // 1600.
  return definition.startDate <= now && (definition.endDate <= 0 || now <= definition.endDate) &&
         (!limit.enabled || now <= offer.state.tiers[offer.tierIndex()].startTimestamp + limit.duration);
}

// Whether the player still has the subscription or the calendar of the offer. A second one would end the
// first.
bool isRunning(const Player& player, const Offer& offer) {
  // For the offer of a VIP the subscription alone decides, and calendars among its rewards aren't
  // looked at.
  for (const auto& [vipId, vip] : player.content.VIPs)
    if (vip.offerId == offer.definition.id) return player.IsSubscribed(vipId);
  return std::ranges::any_of(offer.tier().rewards, [&](const Reward& reward) {
    return reward.type == Constants::RewardTypes::kCalendar && player.record.calendars.contains(reward.id);
  });
}

// Throws for the first rule that fails and changes nothing, so it can run before any payment.
void checkIsOnSale(const Player& player, const Offer& offer, std::int64_t quantity) {
  const Text& id = offer.definition.id;
  if (!offer.definition.enabled || !isWithinDates(offer, player.now()) || !isWithinEvent(player, offer))
    throw Refusal::ofRule("notAvailable", id + " isn't on offer");
  // Unlike other lists, that of an offer has to hold in each entry, whatever its operator.
  for (const Requirement& requirement : offer.tier().gameSpecificData.requirements)
    if (!RequirementsUtils::Evaluate(requirement, player, player.content))
      throw Refusal::ofRule("requirementsNotMet", "the player isn't ready for " + id);
  if (isRunning(player, offer)) throw Refusal::ofRule("notAvailable", "the player still has " + id);
  const StoreOfferPurchaseLimit& limit = offer.definition.purchaseLimit;
  // The quantity has 64 bits, so the sum can't overflow. With a limit of 5 and 3 already bought, 2
  // more pass and 3 are refused.
  if (limit.enabled && offer.state.purchaseLimitAmount + quantity > limit.amount)
    throw Refusal::ofRule("purchaseLimitReached", id + " can't be bought that often");
}

// Searches the missions of all groups, including disabled ones, and stops at the first match.
template <class Condition>
bool isAnyMission(const GameContent& content, Condition condition) {
  for (const auto& [id, group] : content.ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      if (std::ranges::any_of(chapter.missions, condition)) return true;
  return false;
}

// Bonus rewards are only for display, because the rewards include them. If an offer multiplies a mission's
// winnings, its first reward states the factor.
List<Reward> takeRewards(Player& player, const Offer& offer, std::int32_t quantity) {
  const Text& id = offer.definition.id;
  const List<Reward>& rewards = offer.tier().rewards;
  // An offer is of this kind if the difficulty of some mission names it, so the offer's own data
  // doesn't show it.
  const bool multipliesWinnings = isAnyMission(player.content, [&](const Mission& mission) {
    return std::ranges::any_of(mission.difficulties,
                               [&](auto& each) { return each.endMissionAdRewardOfferId == id; });
  });
  if (!multipliesWinnings) return multiplied(rewards, quantity);
  // Takes the winnings out of the record while reading them, so that they can be multiplied only
  // once.
  const auto winnings = std::exchange(player.record.winnings, std::nullopt);
  if (!winnings || winnings->offerId != id || quantity != 1 || rewards.empty())
    throw Refusal::ofRule("notAvailable", "there are no winnings to multiply");
  // A factor of 3 gives the winnings twice here, which makes three times with the winnings
  // themselves.
  return multiplied({{winnings->currency}}, rewards.front().amount - 1);
}

// The stand-in store doesn't renew subscriptions, so each purchase adds a month.
void extendSubscription(Player& player, const VIP& vip) {
  SubscriptionSplinteredState& part = player.record.subscriptions[vip.id];
  // A part without an objectId has just been created by the line above, and it becomes a proper
  // part before its data is used.
  if (!part.objectId) part = player.newPart<SubscriptionSplinteredState>("subscription", vip.id);
  double& end = part.data.endDatePerProvider["fakeStore"];
  // Time that is left isn't lost: with 10 days to go the end moves to 40 days from now, and after
  // a lapse to 30 days from now.
  end = std::max(end, static_cast<double>(player.now())) + 30.0 * Constants::Time::kSecondsInDay;
}

// A limit for a day begins anew at midnight, as all that is daily does, and not a day after the first purchase.
std::int64_t beginOfLimit(const StoreOfferPurchaseLimit& limit, std::int64_t now) {
  constexpr std::int64_t day = Constants::Time::kSecondsInDay;
  // If now is 200,000, the remainder of the day is 27,200 and the limit begins at 172,800. With
  // any other cooldown it begins at the purchase.
  return limit.cooldown == day ? now - now % day : now;
}

void countPurchase(Player& player, const Offer& offer, std::int32_t quantity) {
  StoreOfferStateData& state = player.record.offers.at(offer.definition.id);
  // Counts on from the tier that was bought, which for a completed attempt may not be the one in
  // the record. At the last tier the index stays the same. This happens with or without a purchase
  // limit.
  enterTier(state, std::min(offer.tierIndex() + 1, offer.definition.tiers.size() - 1), player.now());
  if (!offer.definition.purchaseLimit.enabled) return;
  state.purchaseLimitAmount = capped(std::int64_t{state.purchaseLimitAmount} + quantity);
  // Only the first purchase since the last reset sets the time, so later ones don't put off the
  // end of the cooldown.
  if (!state.purchaseLimitTimestamp)
    state.purchaseLimitTimestamp = beginOfLimit(offer.definition.purchaseLimit, player.now());
}

// Callers must have settled the payment and decided that the sale is valid, because dates,
// requirements and the limit aren't tested again here.
void deliver(Player& player, const Offer& offer, std::int32_t quantity) {
  const Text& id = offer.definition.id;
  countPurchase(player, offer, quantity);
  for (const auto& [vipId, vip] : player.content.VIPs)
    if (vip.offerId == id) extendSubscription(player, vip);
  // Free attempts are counted under the id of the offer, so missions that name the same offer
  // share one number.
  if (isAnyMission(player.content,
                   [&](const Mission& mission) { return mission.freeAttemptStoreOfferId == id; }))
    player.record.freeAttempts[id] = capped(std::int64_t{player.record.freeAttempts[id]} + quantity);
  // The answer lists what give returns, not what the tier promises.
  const List<Reward> received = give(player, takeRewards(player, offer, quantity));
  player.answer.updatedData.storeOffers.push_back({.id = id, .rewards = asReceivedRewards(received)});
  const char* place = offer.tier().gameSpecificData.isHiddenInStore ? "Elsewhere" : "Shop";
  report(player, {"offerPurchased", {{"offerId", id}, {"place", place}}, quantity});
}

// The first cost in the purchase decides between the normal price and the alternative one.
List<Cost> priceOf(const Offer& offer, const Text& currencyId, std::int32_t quantity) {
  const auto isNamed = [&](const List<Cost>& costs) {
    return !costs.empty() && costs.front().id == currencyId;
  };
  const List<Cost>& alternative = offer.tier().gameSpecificData.secondaryCosts;
  List<Cost> costs = offer.tier().costs;
  // If both prices begin with the asked currency, the normal one wins.
  if (!isNamed(costs) && isNamed(alternative)) costs = alternative;
  // An offer without costs is free, whatever currency the request names. Premium tiers are refused
  // first, or one with empty costs could be had for nothing.
  if (offer.isPremium() || (!costs.empty() && !isNamed(costs)))
    throw Refusal::ofInput(offer.definition.id + " isn't sold for '" + currencyId + "'");
  for (Cost& cost : costs) {
    const std::int64_t amount = std::int64_t{cost.amount} * quantity;
    // A price that doesn't fit into 32 bits is refused and not lowered to the cap: 5,000 for each
    // of 1,000,000 pieces makes 5,000,000,000, far above 2,147,483,647.
    if (amount != capped(amount))
      throw Refusal::ofRule("insufficientFunds", "nobody has that much of " + cost.id);
    cost.amount = capped(amount);
  }
  return costs;
}

template <class Asked>
void purchase(const Asked& asked, Player& player) {
  // Only the scaled request may buy more than one piece. The bound also means that capped below
  // never alters the quantity.
  const std::int64_t most = std::is_same_v<Asked, PurchaseScaledStoreOfferRequest> ? 1'000'000 : 1;
  if (!asked.body || asked.body->wantedQuantity < 1 || asked.body->wantedQuantity > most)
    throw Refusal::ofInput("the quantity is out of range");
  const std::int32_t quantity = capped(asked.body->wantedQuantity);
  const Offer offer = Offer::of(player, asked.path.offerId);
  checkIsOnSale(player, offer, quantity);
  // priceOf runs before pay, so a wrong currency or too large a price is refused while the player
  // still has his money.
  player.pay(priceOf(offer, asked.body->currencyType, quantity));
  deliver(player, offer, quantity);
}

StorePurchaseAttemptData startAttempt(const StartPremiumPurchaseAttemptRequest& asked, Player& player) {
  if (!asked.body) throw Refusal::ofInput("nothing says what to buy");
  const StorePurchaseAttemptData& attempt = *asked.body;
  const Offer offer = Offer::of(player, attempt.offerId);
  // The client names the tier that it showed. If the offer has moved on since, the player would
  // pay for something else than he saw.
  if (std::cmp_not_equal(attempt.offerTier, offer.tierIndex()))
    throw Refusal::ofRule("notAvailable", attempt.offerId + " is at another tier");
  // This also refuses a tier that isn't sold for money, because its list is empty.
  if (std::ranges::count(offer.tier().premiumStoreRef, attempt.productId, &PremiumStoreRef::productId) == 0)
    throw Refusal::ofInput(attempt.offerId + " isn't sold as '" + attempt.productId + "'");
  checkIsOnSale(player, offer, 1);
  // Stores the whole definition, from which completeAttempt later delivers. Both maps are keyed by
  // product, so a new attempt for the same product replaces the earlier one.
  player.record.attemptedOffers[attempt.productId] = offer.definition;
  return player.record.purchaseAttempts[attempt.productId] = attempt;
}

// The player has paid already, so he gets what he was offered, even if the offer has ended or changed since.
void completeAttempt(const CompletePremiumPurchaseAttemptRequest& asked, Player& player) {
  if (!asked.body || !asked.body->purchaseBody) throw Refusal::ofInput("the receipt is missing");
  const Text &productId = asked.body->productId, &offerId = asked.path.offerId;
  player.useReceipt(verifyReceipt(*asked.body->purchaseBody, productId));
  // A copy, because the entry is erased a few lines below while the attempt is still needed. The
  // same goes for the promised definition.
  const StorePurchaseAttemptData attempt =
      lookUp(player.record.purchaseAttempts, productId, "attempt to buy");
  if (attempt.offerId != offerId) throw Refusal::ofInput("the attempt is for another offer");
  player.record.purchaseAttempts.erase(productId);
  if (!player.record.attemptedOffers.contains(productId))  // An attempt that an earlier version has stored.
    player.record.attemptedOffers[productId] = lookUp(player.definitions.GetStoreOffers(), offerId, "offer");
  const StoreOfferDefinition promised = player.record.attemptedOffers.at(productId);
  player.record.attemptedOffers.erase(productId);
  Offer offer{promised, lookUp(player.record.offers, offerId, "offer")};
  // Puts the copy of the state back to the tier that was paid for. If that was tier 1 of three and
  // the record is at tier 2 by now, the player gets the rewards of tier 1 and the record stays at
  // 2.
  offer.state.tierIndex = attempt.offerTier;
  deliver(player, offer, 1);
}

List<StorePurchaseAttemptData> listAttempts(const GetPremiumPurchaseAttemptsRequest&, Player& player) {
  List<StorePurchaseAttemptData> attempts = noItems;
  for (const auto& [productId, attempt] : player.record.purchaseAttempts) attempts.push_back(attempt);
  return attempts;
}

void listOffers(const GetStoreOffersRequest&, Player& player) { player.repeat(Subject::Offers); }

void listAdverts(const GetAdsWatchedRequest&, Player& player) { player.repeat(Subject::Adverts); }

}  // namespace

void answerStore(Game& game) {
  game.answer(listOffers);
  game.answer(listAdverts);
  game.answer(purchase<PurchaseStoreOfferRequest>);
  game.answer(purchase<PurchaseScaledStoreOfferRequest>);
  game.answer(listAttempts);
  game.answer(startAttempt);
  game.answer(completeAttempt);
}

// Brings the states in line with the content and the present time. An offer new to the player gets
// a state here, unless its first tier has event triggers, in which case it waits for
// triggerOffers.
void updateOffers(Player& player) {
  for (const auto& [id, definition] : player.definitions.GetStoreOffers()) {
    if (StoreOfferStateData* state = player.record.offers.find(id)) {
      // The cooldown goes first because it may return the offer to tier 0, and the next step then
      // works with that index.
      endCooldownIfDue(definition.purchaseLimit, *state, player.now());
      // Clients don't show an offer at a tier that the content no longer has.
      if (!definition.tiers.empty()) enterTier(*state, Offer{definition, *state}.tierIndex(), player.now());
    } else if (!definition.tiers.empty() && !definition.tiers.front().eventTriggers.enabled)
      player.record.offers[id] = freshStateOf(definition, player.now());
  }
}

// An offer can appear again when its time has passed without a purchase.
void triggerOffers(Player& player, const Deed& deed) {
  for (const auto& [id, definition] : player.definitions.GetStoreOffers()) {
    if (definition.tiers.empty() || !deed.fires(definition.tiers.front().eventTriggers)) continue;
    const StoreOfferStateData* state = player.record.offers.find(id);
    // An offer that is still within its dates keeps its state, so repeating the deed neither
    // restarts its time limit nor resets its tier.
    if (!state || (state->purchaseLimitAmount == 0 && !isWithinDates({definition, *state}, player.now())))
      player.record.offers[id] = freshStateOf(definition, player.now());
  }
}

// The first tier alone tells whether the offer belongs to the event. An offer that the player has
// no state for stays without one, so triggered offers remain hidden.
void resetOffersOfEvent(Player& player, const Text& eventId) {
  for (const auto& [id, definition] : player.definitions.GetStoreOffers()) {
    StoreOfferStateData* state = player.record.offers.find(id);
    if (state && !definition.tiers.empty() && definition.tiers.front().gameSpecificData.eventId == eventId)
      *state = freshStateOf(definition, player.now());
  }
}

}  // namespace backend::game
