#pragma once
#include <set>

#include "Data/Rules/EventDates.h"
#include "Data/Store/IStoreOffer.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Economy {
class VantorEconomy;
}
namespace DataModels {
struct Character;
struct GameContent;
}  // namespace DataModels

namespace Tessarin {

class IPlayerState;
class UserDataController;

// The kinds of payment that the backend has switched on.
struct PaymentFeatures {
  bool ArePremiumPurchasesEnabled = false;
  bool AreAdsEnabled = false;
  bool IsOfferwallEnabled = false;

  static PaymentFeatures From(const std::function<bool(std::string_view feature)>& isFeatureEnabled) {
    return {isFeatureEnabled("premiumPurchases"), isFeatureEnabled("ads"), isFeatureEnabled("offerwall")};
  }
};

// The ids of the visible offers that replace another one, by its id.
using OfferOverrides = Map<std::set<std::string>>;

}  // namespace Tessarin

// Decides what the shop shows, by the backend's time.
namespace Tessarin::ShopOfferUtils {

// Whether the offer is available to the player now. It depends on its dates, its event, its limits, its
// requirements and its kind of payment. The overrides may be null. The shop also leaves out offers that are
// hidden.
bool ShouldDisplayOffer(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                        const UserDataController& userData, const GameContent& gameContent,
                        PaymentFeatures features);
bool ShouldDisplayOfferInStore(const IStoreOffer& offer, const OfferOverrides* currentOverrides,
                               const UserDataController& userData, const GameContent& gameContent,
                               PaymentFeatures features);

// Adds the offers that the shop shows, and removes those that they replace. The tables aren't emptied first.
void FillCurrentStoreItems(const std::vector<std::shared_ptr<IStoreOffer>>& storeOffers,
                           Map<std::shared_ptr<IStoreItem>>& currentStoreItems,
                           OfferOverrides& currentOverrides, const UserDataController& userData,
                           const GameContent& gameContent, PaymentFeatures features);

// Returns the end of something temporary that the player already has and that this offer also gives: a
// subscription or a calendar. A calendar lasts until its days are over, so it has no end time here. Nullopt
// when he has nothing of that kind. While it is running, he can't buy it again.
std::optional<double> FindRunningEnd(const IStoreOffer& offer, const UserDataController& userData,
                                     const GameContent& gameContent);

// Returns the creature whose DNA is all that the offer brings, when it has its highest rank and needs no more.
// Null otherwise. Such an offer isn't sold.
const DataModels::Character* FindWhoNeedsNoMore(const IStoreOffer& offer, const UserDataController& userData,
                                                const GameContent& gameContent);

// All requirements must be met, whatever their operators.
bool EvaluateOfferRequirements(const List<Requirement>& requirements, const IPlayerState& player,
                               const GameContent& gameContent);
bool IsShopOfferwallAccessAllowed(const GameContent& gameContent);

// An event's offer is available from the event's start to its expiration, unless it names other dates.
bool IsEventOfferAvailable(const IStoreOffer& offer, const TessarinEvent& eventDefinition,
                           const UserDataController& userData);
std::int64_t GetEventOfferStartDate(const IStoreOffer& offer, const EventDates& dates);
std::int64_t GetEventOfferEndDate(const IStoreOffer& offer, const EventDates& dates);

// Returns null when the offer has no costs. Only the first cost counts.
const Cost* GetFirstCost(const IStoreOffer& offer);
// Returns what the player pays: the first cost, or the alternative price when he has enough only for that.
// Null when there are no costs.
const Cost* ChoosePrice(const IStoreOffer& offer, const Aldoran::Vantor::Economy::VantorEconomy& economy);
bool CanPay(const Cost& cost, const Aldoran::Vantor::Economy::VantorEconomy& economy);
bool IsPaidWithAdverts(const IStoreOffer& offer);
bool HasCrates(const IStoreOffer& offer);  // Loot tables count as crates, too.

// Whether the offer has the "new" tag. The offer's card removes it when the player has seen it.
bool HasNotifier(const IStoreOffer& offer);
std::string GetLocalizedName(const IStoreOffer& offer, const ILocalizationProvider& localization);
std::string GetLocalizedDesc(const IStoreOffer& offer, const ILocalizationProvider& localization);

}  // namespace Tessarin::ShopOfferUtils
