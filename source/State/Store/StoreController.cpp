/*
 * Keeps one StoreOffer per definition and lets a purchase through only when the offer passes the
 * checks for its product, limits and cost. InitializeAsync() has to come first, because lookups
 * before it find no offers. New states arrive on two paths, the user data's event and the
 * backend's "store" response data, and both end in OnOfferStatesUpdated. A purchase looks the
 * offer up, goes to the controller for its kind of payment, and has failures reported in a popup.
 * The map of attempts is shared with the premium controller, so entries that are fetched here are
 * visible there.
 */
#include "State/Store/StoreController.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Models/NotificationGoToData.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Store.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Data/Store/StoreOfferDataController.h"
#include "GameData/GameDefinitions.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Notice.h"
#include "State/Store/PremiumPurchaseController.h"
#include "State/Store/VantorPurchaseController.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/PopupController.h"
#include "engine/device/Clock.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/Economy/VantorEconomy.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Tessarin {
namespace {

constexpr const char* kShopLocation = "Shop";
constexpr const char* kStoreStandardResponse = "store";
constexpr int kErrorPopupPriority = 1;

// Adds in double, so that the sum can't overflow an integer. A timestamp of 1000 and a cooldown of
// 300 give 1300.
double CooldownEndOf(const StoreOffer& offer) {
  return static_cast<double>(offer.GetPurchaseLimitTimestamp()) + offer.GetPurchaseLimit().cooldown;
}

}  // namespace

// Members are initialized in the order of their declaration: _with before the Vantor controller
// that is built from it, and the premium controller last, because it takes the Vantor controller
// and the attempts. Both registrations hand out this object, so Dispose() has to undo them before
// it is destroyed.
StoreController::StoreController(Dependencies dependencies)
    : _with(std::move(dependencies)),
      _purchaseAttempts(std::make_shared<PurchaseAttempts>()),
      _vantorStoreController(std::make_shared<VantorPurchaseController>(
          _with.backendCore, &_with.userData->GetEconomy(), _with.errorHandler)),
      _premiumStoreController(
          std::make_shared<PremiumPurchaseController>(_vantorStoreController, _purchaseAttempts)) {
  _with.userData->GetStoreOfferDataController().OnStoreOfferStatesUpdated.add(
      this, &StoreController::UpdateStoreOffers);
  _with.backendCore->GetVantorCore().GetResponseDataDistributor().RegisterVantorDataHandler(
      kStoreStandardResponse, *this);
}

void StoreController::Dispose() {
  _with.userData->GetStoreOfferDataController().OnStoreOfferStatesUpdated.remove(this);
  _with.backendCore->GetVantorCore().GetResponseDataDistributor().UnregisterVantorDataHandler(
      kStoreStandardResponse, *this);
  _premiumStoreController->Dispose();
}

// ---- The offers and their states

Task<bool> StoreController::InitializeAsync() {
  _storeOffers.clear();
  for (const auto& [id, definition] : _with.gameDefinitions->GetStoreOffers())
    _storeOffers[definition.id] = StoreOffer::CreateFrom(definition, _premiumStoreController.get());

  const Task<> attempts = FetchPurchaseAttempts();
  const Task<> states = FetchOfferStates();
  // The purchases that the phone's store delivers at its start need their attempts.
  co_await attempts;
  const Task<bool> premiumStore =
      _premiumStoreController->InitializeAsync(_storeOffers, _with.vantorLogin->GetUserId());
  // The overrides are chosen by each offer's tier index, so the states are awaited before them.
  co_await states;
  UpdateOverridesInStoreOffers();
  co_return co_await premiumStore;
}

// Without a success result, the map stays as it is and the initialization goes on. A newer attempt
// replaces the one for the same product.
Task<> StoreController::FetchPurchaseAttempts() {
  const auto request = _with.backendCore->CreateRequest<GetPremiumPurchaseAttemptsRequest>();
  request->RegisterLock(kLock);
  co_await request->Send();
  if (const auto* attempts = request->GetSuccess())
    for (const StorePurchaseAttemptData& attempt : *attempts)
      (*_purchaseAttempts)[attempt.productId] = attempt;
}

Task<> StoreController::FetchOfferStates() {
  const auto request = _with.backendCore->CreateRequest<GetStoreOffersRequest>();
  request->RegisterLock(kLock);
  co_await _with.backendCore->ManagedSend(request);
}

void StoreController::UpdateStoreOffers() {
  for (const auto& [id, state] : _with.userData->GetStoreOfferDataController().GetStoreOffers())
    if (const auto* offer = _storeOffers.find(state->id)) (*offer)->UpdateState(state);
  OnOfferStatesUpdated();
}

// Data that can't be read changes nothing and raises no event. Unknown ids are skipped, so an
// offer without a definition never appears.
void StoreController::ReceiveUpdatedData(const Json& data) {
  const auto states = _with.jsonSerializer->TryDeserialize<List<StoreOfferStateData>>(data);
  if (!states) return;
  for (const StoreOfferStateData& state : *states)
    if (const auto* offer = _storeOffers.find(state.id)) (*offer)->UpdateState(state);
  OnOfferStatesUpdated();
}

void StoreController::ReceiveDeletedData(const Json& data) {
  const auto states = _with.jsonSerializer->TryDeserialize<List<StoreOfferStateData>>(data);
  if (!states) return;
  for (const StoreOfferStateData& state : *states) _storeOffers.erase(state.id);
  OnOfferStatesUpdated();
}

// Needs the complete map, because an offer may name one that is created after it. A tier with an
// empty or unknown id leaves its offer unchanged.
void StoreController::UpdateOverridesInStoreOffers() {
  for (const auto& [id, offer] : _storeOffers) {
    const List<StoreOfferTier>& tiers = offer->GetDefinition().tiers;
    if (tiers.empty()) continue;
    const Text& overrides = tiers[offer->GetTierIndex()].gameSpecificData.overrides;
    if (const auto* other = overrides.empty() ? nullptr : _storeOffers.find(overrides))
      offer->SetOverridenOffer(*other);
  }
}

// ---- Availability

bool StoreController::IsStoreOfferAvailable(const StoreOffer& offer) const {
  return offer.IsEnabled() && !offer.IsHiddenInStore() &&
         ShopOfferUtils::EvaluateOfferRequirements(offer.GetRequirements(), *_with.userData,
                                                   _with.gameDefinitions->GetGameContent()) &&
         CanPurchaseStoreOffer(offer);
}

bool StoreController::CanPurchaseStoreOffer(const StoreOffer& offer) const {
  if (offer.IsPremium()) {
    const PremiumStoreRef* reference = offer.GetPremiumStoreRef();
    if (!reference || !_premiumStoreController->ValidateProductIsAvailableToPurchase(reference->productId))
      return false;
  }

  const GameContent& content = _with.gameDefinitions->GetGameContent();
  // A result from either helper blocks the purchase, not the lack of one.
  if (ShopOfferUtils::FindRunningEnd(offer, *_with.userData, content) ||
      ShopOfferUtils::FindWhoNeedsNoMore(offer, *_with.userData, content))
    return false;

  const double now = _with.userData->GetTime().GetEstimatedTimestamp();
  const StoreOfferTimeLimit timeLimit = offer.GetTimeLimit();
  // The last moment still counts: with a start of 1000 and a duration of 600, the offer can be
  // bought at 1600 but not at 1601.
  if (timeLimit.enabled && now > static_cast<double>(offer.GetStartTime()) + timeLimit.duration) return false;

  const StoreOfferPurchaseLimit limit = offer.GetPurchaseLimit();
  // Blocks only while the cooldown runs and the count is used up. With an amount of 3 and a
  // cooldown that ends at 1300, a count of 3 blocks at 1299 and no longer at 1300, while a count
  // of 2 doesn't block at all.
  if (limit.enabled && now < CooldownEndOf(offer) && offer.GetPurchaseLimitCount() >= limit.amount)
    return false;

  return CanAffordStoreOffer(offer);
}

bool StoreController::CanAffordStoreOffer(const IStoreOffer& offer) const {
  // Premium offers are paid in the phone's store, so no balance is checked. The test for empty
  // costs also ensures that there is a price to choose below.
  if (offer.IsPremium() || offer.GetCosts().empty()) return true;
  const auto& economy = _with.userData->GetEconomy();
  return ShopOfferUtils::CanPay(*ShopOfferUtils::ChoosePrice(offer, economy), economy);
}

bool StoreController::IsFreeAndPurchasable(const IStoreOffer& offer) const {
  // Looks the offer up by its id and judges the controller's own record, not the argument. A first
  // cost of 0 is free, but an offer without costs is not, although CanAffordStoreOffer() accepts
  // it.
  const auto own = FindPurchasable(offer.GetId());
  return own && !own->GetCosts().empty() && own->GetCosts().front().amount == 0;
}

// The shared pointer keeps the offer alive during a purchase, even if ReceiveDeletedData() removes
// it from the map meanwhile.
std::shared_ptr<StoreOffer> StoreController::FindPurchasable(std::string_view id) const {
  const auto* offer = _storeOffers.find(id);
  return offer && CanPurchaseStoreOffer(**offer) ? *offer : nullptr;
}

// ---- Buying

Task<StorePurchaseResult> StoreController::PurchaseAsync(Text storeOfferId) {
  const auto offer = FindPurchasable(storeOfferId);
  if (!offer) co_return {};
  const StorePurchaseResult result =
      co_await (offer->IsPremium() ? _premiumStoreController->PurchaseAsync(offer)
                                   : _vantorStoreController->PurchaseAsync(offer));
  if (!result.Success) ReportFailure(result);
  co_return result;
}

Task<StoreScaledPurchaseResult> StoreController::PurchaseScaledAsync(Text storeOfferId,
                                                                     std::int32_t wantedQuantity) {
  const auto offer = FindPurchasable(storeOfferId);
  if (!offer) co_return {};
  const StoreScaledPurchaseResult result =
      co_await _vantorStoreController->PurchaseScaledAsync(offer, wantedQuantity);
  // Only these three fields exist in both results. The others keep their defaults.
  if (!result.Success)
    ReportFailure({.ErrorMessage = result.ErrorMessage,
                   .ResponseCode = result.ResponseCode,
                   .IsOutcomeUnknown = result.IsOutcomeUnknown});
  co_return result;
}

void StoreController::ReportFailure(const StorePurchaseResult& result) const {
  // The order below matters when several flags are set: a refused receipt comes before a payment,
  // and a payment before an unknown outcome. A result that is both paid and unknown shows the
  // "late" text.
  if (result.ResponseCode == kConflictErrorCode) return;
  const auto popup =
      result.IsReceiptRefused
          ? MakeNotice<ErrorPopupData>("error_PurchaseRefused_title", "error_PurchaseRefused_desc")
      : result.IsPaid ? MakeNotice<ErrorPopupData>("error_PurchaseLate_title", "error_PurchaseLate_desc")
      : result.IsOutcomeUnknown
          ? MakeNotice<ErrorPopupData>("error_PurchaseUnknown_title", "error_PurchaseUnknown_desc")
          : MakeNotice<ErrorPopupData>("error_PurchaseFailed_title", "error_PurchaseFailed_desc");
  popup->Priority = kErrorPopupPriority;
  popup->ErrorDescription = result.ErrorMessage;
  _with.popupController->ShowPopup<ErrorPopup>(popup);
}

std::vector<Aldoran::Notifications::NotificationData> StoreController::GetNotificationsData() {
  std::vector<Aldoran::Notifications::NotificationData> notifications;
  for (const auto& [id, offer] : _storeOffers) {
    const Text templateId = offer->GetNotificationTemplateId();
    const StoreOfferPurchaseLimit limit = offer->GetPurchaseLimit();
    if (templateId.empty() || !limit.enabled || limit.cooldown < 1) continue;

    // Rounds up, so that the notification doesn't come before the cooldown ends: 89.3 seconds
    // become 90, and 0.2 become 1. An ended cooldown gives no notification. The remaining time is
    // measured with the user data's time and then added to the device's clock, so a difference
    // between the two doesn't shift it.
    const double seconds =
        std::ceil(VantorTimeExtensions::SecondsUntil(_with.userData->GetTime(), CooldownEndOf(*offer)));
    if (seconds >= 1)
      notifications.push_back(CreateGoToNotification(
          templateId, Clock::localNow() + Duration::fromSeconds(seconds), kShopLocation));
  }
  return notifications;
}

}  // namespace Tessarin
