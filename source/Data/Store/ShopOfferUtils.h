#pragma once
#include <set>

#include "Data/Rules/EventDates.h"
#include "Data/Store/IStoreOffer.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Economy {
class VantorEconomy;
}
namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class IPlayerState;
class UserDataController;

// The ways to pay that the backend has switched on.
struct PaymentFeatures {
  bool ArePremiumPurchasesEnabled = false;
  bool AreAdsEnabled = false;
  bool IsOfferwallEnabled = false;

  static PaymentFeatures From(const std::function<bool(std::string_view feature)>& isFeatureEnabled) {
    return {isFeatureEnabled("premiumPurchases"), isFeatureEnabled("ads"), isFeatureEnabled("offerwall")};
  }
};

// For an offer's id, the ids of the shown offers that take its place.
using OfferOverrides = Map<std::set<std::string>>;

}  // namespace Tessarin

// What the shop shows, by the backend's time.
namespace Tessarin::ShopOfferUtils {

// Whether the player can have the offer now: by its dates, its event, its limits, its requirements and the way in which
// it is paid. The overrides may be null. The shop also leaves out the offers that are hidden in it.
bool ShouldDisplayOffer(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                        const UserDataController& userData, const GameContent& gameContent,
                        PaymentFeatures features);
bool ShouldDisplayOfferInStore(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                               const UserDataController& userData, const GameContent& gameContent,
                               PaymentFeatures features);

// Adds the offers that the shop shows, and takes out those that they override. Neither table is emptied first.
void FillCurrentStoreItems(const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers,
                           Map<std::shared_ptr<IStoreItem>>& currentStoreItems,
                           OfferOverrides& currentOverrides, const UserDataController& userData,
                           const GameContent& gameContent, PaymentFeatures features);

// Until when the player has what such an offer gives for a time: a subscription, or a calendar, which lasts until its
// days are over and so has no end here. None when he has nothing of it; while it runs it can't be bought again.
std::optional<double> FindRunningEnd(const IStoreOffer& offer, const UserDataController& userData,
                                     const GameContent& gameContent);

// Each requirement must pass, whatever its operator.
bool EvaluateOfferRequirements(const List<Requirement>& requirements, const IPlayerState& player,
                               const GameContent& gameContent);
bool IsShopOfferwallAccessAllowed(const GameContent& gameContent);

// An event's offer lasts from the event's start to its expiration, unless it names other dates of it or its own.
bool IsEventOfferAvailable(const IStoreOffer& offer, const TessarinEvent& eventDefinition,
                           const UserDataController& userData);
std::int64_t GetEventOfferStartDate(const IStoreOffer& offer, const EventDates& dates);
std::int64_t GetEventOfferEndDate(const IStoreOffer& offer, const EventDates& dates);

// Only the first cost counts. Null when the offer has none.
const Cost* GetFirstCost(const IStoreOffer& offer);
// What the player pays: the first cost, or the second price when he has enough for that one only. Null like the first cost.
const Cost* ChoosePrice(const IStoreOffer& offer, const Aldoran::Vantor::Economy::VantorEconomy& economy);
bool CanPay(const Cost& cost, const Aldoran::Vantor::Economy::VantorEconomy& economy);
bool IsPaidWithAdverts(const IStoreOffer& offer);
bool HasCrates(const IStoreOffer& offer);  // Loot tables count as well.

bool HasNotifier(const IStoreOffer& offer);  // The "new" tag, until the offer's card has cleared it.
std::string GetLocalizedName(const IStoreOffer& offer, const ILocalizationProvider& localization);
std::string GetLocalizedDesc(const IStoreOffer& offer, const ILocalizationProvider& localization);

}  // namespace Tessarin::ShopOfferUtils
