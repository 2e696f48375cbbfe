/*
 * Filters the store's offers down to those the player can see now, and answers questions about a
 * single offer's price, rewards and texts. ShouldDisplayOffer joins the separate checks on dates,
 * overrides, limits, requirements and payment, and FillCurrentStoreItems applies it to a whole
 * list while it builds up the overrides that the same check reads. The functions keep no state of
 * their own: what they know comes from the offer, the player's data and the game content, and for
 * the "new" tag from the device's store.
 */
#include "Data/Store/ShopOfferUtils.h"

#include "Data/Player/EventDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Tessarin::ShopOfferUtils {
namespace {

// A date of 0 or less sets no bound. An event's offer must pass its own dates first and then the
// event's check, and it is unavailable when the content lacks its event.
bool IsWithinItsDates(const IStoreOffer& offer, const UserDataController& userData,
                      const GameContent& gameContent) {
  const double now = VantorTimeExtensions::NowInSeconds(userData.GetTime());
  if (offer.GetStartDate() > 0 && now < static_cast<double>(offer.GetStartDate())) return false;
  if (offer.GetEndDate() > 0 && now > static_cast<double>(offer.GetEndDate())) return false;
  if (isBlank(offer.GetEventId())) return true;
  const TessarinEvent* event = gameContent.Events.find(offer.GetEventId());
  return event && IsEventOfferAvailable(offer, *event, userData);
}

// An entry with an empty set doesn't count as a replacement.
bool IsOverridden(const IStoreOffer& offer, const OfferOverrides* overrides) {
  const auto* overriding = overrides ? overrides->find(offer.GetId()) : nullptr;
  return overriding && !overriding->empty();
}

// The limit runs from the start time of the offer's present tier. With a start at 1000 and a
// duration of 3600, the offer is still there at 4600 and gone after that.
bool HasRunOutOfTime(const IStoreOffer& offer, const UserDataController& userData) {
  const StoreOfferTimeLimit limit = offer.GetTimeLimit();
  return limit.enabled && userData.GetTime().GetEstimatedTimestamp() >
                              static_cast<double>(offer.GetStartTime()) + limit.duration;
}

bool IsSoldOut(const IStoreOffer& offer) {
  const StoreOfferPurchaseLimit limit = offer.GetPurchaseLimit();
  // An offer that can be bought again after a cooldown may stay listed while it is used up, if its
  // data asks for that. Without a cooldown, 3 purchases of an amount of 3 remove it.
  const bool staysListed = limit.cooldown > 0 && offer.IsInStoreIfUnavailable();
  return limit.enabled && offer.GetPurchaseLimitCount() >= limit.amount && !staysListed;
}

bool CanBePaid(const IStoreOffer& offer, const GameContent& gameContent, PaymentFeatures features) {
  // Looks at all costs, not just the first one, so a single advert or offerwall cost is enough to
  // hide the offer when that feature is off.
  const auto costs = [&](std::string_view type) {
    return std::ranges::any_of(offer.GetCosts(), [&](const Cost& cost) { return cost.type == type; });
  };
  if (offer.IsPremium() && !features.ArePremiumPurchasesEnabled) return false;
  if (costs(Constants::RewardTypes::kAdvert) && !features.AreAdsEnabled) return false;
  // An offerwall cost needs both the backend's feature and the game constant.
  return !costs(Constants::RewardTypes::kOfferwall) ||
         (features.IsOfferwallEnabled && IsShopOfferwallAccessAllowed(gameContent));
}

}  // namespace

bool ShouldDisplayOffer(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                        const UserDataController& userData, const GameContent& gameContent,
                        PaymentFeatures features) {
  return offer.IsEnabled() && IsWithinItsDates(offer, userData, gameContent) &&
         !IsOverridden(offer, currentOverrides) && offer.GetCategory() && !HasRunOutOfTime(offer, userData) &&
         !IsSoldOut(offer) && EvaluateOfferRequirements(offer.GetRequirements(), userData, gameContent) &&
         CanBePaid(offer, gameContent, features);
}

bool ShouldDisplayOfferInStore(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                               const UserDataController& userData, const GameContent& gameContent,
                               PaymentFeatures features) {
  return !offer.IsHiddenInStore() &&
         ShouldDisplayOffer(offer, currentOverrides, userData, gameContent, features);
}

// The order of the list doesn't matter between an offer and its replacement. If the replacement
// comes first, the overrides already hide the other offer when its turn comes. If it comes second,
// it erases the entry that the other one has made.
void FillCurrentStoreItems(const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers,
                           Map<std::shared_ptr<IStoreItem>>& currentStoreItems,
                           OfferOverrides& currentOverrides, const UserDataController& userData,
                           const GameContent& gameContent, PaymentFeatures features) {
  for (const auto& offer : storeOffers) {
    // The overrides are read here while the loop is still filling them, so each offer sees the
    // replacements found before it.
    if (!ShouldDisplayOfferInStore(*offer, &currentOverrides, userData, gameContent, features)) continue;
    currentStoreItems[offer->GetId()] = offer;
    if (const auto overridden = offer->GetOverridenOffer()) {
      currentOverrides[overridden->GetId()].emplace(offer->GetId().view());
      currentStoreItems.erase(overridden->GetId());
    }
  }
}

// The first VIP entry with this offer's id settles the answer: without a subscription the result
// is nullopt, and calendars among the rewards aren't looked at.
std::optional<double> FindRunningEnd(const IStoreOffer& offer, const UserDataController& userData,
                                     const GameContent& gameContent) {
  for (const auto& [id, vip] : gameContent.VIPs)
    if (vip.offerId == offer.GetId())
      return userData.IsSubscribed(id)
                 ? std::optional(userData.GetSubscriptionDataController().GetSubscriptionEndTimeStamp(id))
                 : std::nullopt;
  const bool isCalendarRunning = std::ranges::any_of(offer.GetRewards(), [&](const Reward& reward) {
    return reward.type == Constants::RewardTypes::kCalendar &&
           !userData.GetWelcomeBackController().IsCalendarLocked(reward.id, offer.GetId());
  });
  // Infinity stands for a running calendar, so a comparison with the present time never finds it
  // ended. Callers must not format it as a date.
  return isCalendarRunning ? std::optional(std::numeric_limits<double>::infinity()) : std::nullopt;
}

// Each reward must be the DNA of an owned character at its highest rank, and the first one that
// isn't ends the search with null. An offer without rewards also gives null. If the rewards belong
// to several characters, the last one is returned.
const Character* FindWhoNeedsNoMore(const IStoreOffer& offer, const UserDataController& userData,
                                    const GameContent& gameContent) {
  const Character* satisfied = nullptr;
  for (const Reward& reward : offer.GetRewards()) {
    const auto& owned = userData.GetOwnedCharacters();
    const auto found = std::ranges::find_if(owned, [&](const auto& each) {
      const Character* character = gameContent.Characters.find(each.key);
      // Owned characters that the content doesn't define are passed over, which also means that
      // the lookup after the search finds a definition.
      return character && character->dnaCurrencyId == reward.id &&
             each.value.data.rank >= UserDataUtils::GetMaxRank(*character, gameContent);
    });
    if (found == owned.end()) return nullptr;
    satisfied = gameContent.Characters.find((*found).key);
  }
  return satisfied;
}

// An empty list counts as met.
bool EvaluateOfferRequirements(const List<Requirement>& requirements, const IPlayerState& player,
                               const GameContent& gameContent) {
  return std::ranges::all_of(requirements, [&](const Requirement& each) {
    return RequirementsUtils::Evaluate(each, player, gameContent);
  });
}

bool IsShopOfferwallAccessAllowed(const GameContent& gameContent) {
  return gameContent.GetGameConstants().offerwallShopAccess;
}

// The event must be visible and available before the dates matter. Both ends are inclusive, so the
// offer still counts at the very second of its end date.
bool IsEventOfferAvailable(const IStoreOffer& offer, const TessarinEvent& eventDefinition,
                           const UserDataController& userData) {
  const EventDataController& events = userData.GetEventDataController();
  const double now = VantorTimeExtensions::NowInSeconds(userData.GetTime());
  if (!UserDataUtils::IsVisible(eventDefinition, now) || !events.IsEventAvailable(eventDefinition))
    return false;
  const EventDates dates = events.GetEventDates(eventDefinition);
  return static_cast<double>(GetEventOfferStartDate(offer, dates)) <= now &&
         now <= static_cast<double>(GetEventOfferEndDate(offer, dates));
}

// Hands over the candidates in the order override, the offer's own date, the event's date.
// GetEventOfferEndDate must keep the same order.
std::int64_t GetEventOfferStartDate(const IStoreOffer& offer, const EventDates& dates) {
  return dates.Choose(offer.GetEventStartDateOverride(), offer.GetStartDate(), dates.StartDate);
}

std::int64_t GetEventOfferEndDate(const IStoreOffer& offer, const EventDates& dates) {
  return dates.Choose(offer.GetEventEndDateOverride(), offer.GetEndDate(), dates.ExpirationDate);
}

// The pointer leads into the offer's own list, so it must not outlive the offer.
const Cost* GetFirstCost(const IStoreOffer& offer) {
  return offer.GetCosts().empty() ? nullptr : &offer.GetCosts()[0];
}

bool CanPay(const Cost& cost, const Aldoran::Vantor::Economy::VantorEconomy& economy) {
  using Aldoran::Vantor::API::Models::CostItem;
  const auto costs = economy.CreateCosts(CostItem{.type = cost.type, .amount = cost.amount, .id = cost.id});
  // When the economy gives no answer, the cost counts as one that can't be paid.
  return economy.HasSufficientAmounts(costs).value_or(false);
}

const Cost* ChoosePrice(const IStoreOffer& offer, const Aldoran::Vantor::Economy::VantorEconomy& economy) {
  const Cost* price = GetFirstCost(offer);
  const List<Cost>& second = offer.GetSecondaryCosts();
  // The alternative is chosen only if it can be paid and the first cost can't. If the player can
  // afford neither, the first cost remains, so the offer still has a price to show.
  return price && !second.empty() && !CanPay(*price, economy) && CanPay(second[0], economy) ? &second[0]
                                                                                            : price;
}

bool IsPaidWithAdverts(const IStoreOffer& offer) {
  const Cost* cost = GetFirstCost(offer);
  return cost && cost->type == Constants::RewardTypes::kAdvert;
}

bool HasCrates(const IStoreOffer& offer) {
  return std::ranges::any_of(offer.GetRewards(), [](const Reward& reward) {
    return reward.type == Constants::RewardTypes::kLootTable ||
           reward.type == Constants::RewardTypes::kCollection;
  });
}

// A missing key counts as new, so an offer never seen on this device has the tag. A stored 0 takes
// it away, and any other number brings it back.
bool HasNotifier(const IStoreOffer& offer) {
  const std::string key = format(Constants::PlayerPrefStrings::ShopOfferIsNewlyUpdated, offer.GetId());
  const bool isNew = !KeyValueStoreUtils::Exists(key) || KeyValueStoreUtils::GetInt(key, 0) != 0;
  return isNew && !offer.GetIgnoreNewTag();
}

// Without a key of its own, an offer with the id "pack" uses "pack_name"; GetLocalizedDesc does
// the same with "_desc".
std::string GetLocalizedName(const IStoreOffer& offer, const ILocalizationProvider& localization) {
  const Text key = offer.GetNameOverridenLocKey();
  return localization.GetText(isBlank(key) ? Text(offer.GetId() + "_name") : key);
}

std::string GetLocalizedDesc(const IStoreOffer& offer, const ILocalizationProvider& localization) {
  const Text key = offer.GetDescOverridenLocKey();
  return localization.GetText(isBlank(key) ? Text(offer.GetId() + "_desc") : key);
}

}  // namespace Tessarin::ShopOfferUtils
