#include "State/Store/PremiumPurchaseController.h"

#include "State/Store/VantorPurchaseController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/core/OnExit.h"
#include "engine/crypto/Base64.h"
#include "engine/crypto/Hash.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"

namespace Tessarin {
namespace {

constexpr const char* kPurchaseEvent = "af_purchase";
constexpr const char* kFirstPurchaseEvent = "af_first-purchase";  // Also the key that remembers it.

// Whether this is the player's first purchase is known only while his stored values are open.
void ReportToAttribution(const StoreProduct& purchased, bool hasSession) {
  const std::string transactionId = PurchaseReceipt::Read(purchased.receipt).TransactionID;
  const std::map<std::string, std::string> values{{"af_revenue", purchased.localizedPriceText},
                                                  {"af_currency", purchased.isoCurrencyCode},
                                                  {"af_quantity", "1"},
                                                  {"af_content_id", purchased.id},
                                                  {"af_order_id", transactionId},
                                                  {"af_receipt_id", transactionId}};
  phone<Attribution>().sendEvent({kPurchaseEvent, values});
  if (!hasSession || KeyValueStoreUtils::Exists(kFirstPurchaseEvent)) return;
  phone<Attribution>().sendEvent({kFirstPurchaseEvent, values});
  KeyValueStoreUtils::SetInt(kFirstPurchaseEvent, 1);
}

}  // namespace

PremiumPurchaseController::PremiumPurchaseController(
    std::shared_ptr<VantorPurchaseController> vantorPurchaseController,
    std::shared_ptr<PurchaseAttempts> purchaseAttempts)
    : _vantorPurchaseController(std::move(vantorPurchaseController)),
      _purchaseAttempts(std::move(purchaseAttempts)) {}

void PremiumPurchaseController::Dispose() {
  _isDisposed = true;
  phone<PurchaseStore>().detach(*this);
  if (_initialization) _initialization->complete(false);
  for (const auto& [productId, operation] : std::exchange(_activePurchaseOperations, {}))
    operation.complete({});
}

// ---- The start of the phone's store

Task<bool> PremiumPurchaseController::InitializeAsync(const StoreOffers& offers, const Text& userId) {
  if (!_initialization || (_initialization->task().done() && !IsInitializated())) {
    _initialization.emplace();
    _accountToken = toBase64(sha256(userId));
    for (const auto& [id, offer] : offers)
      if (!offer->GetAllPremiumStoreRefs().empty()) _premiumStoreOffers[id] = offer;
    if (_isDisposed)
      _initialization->complete(false);
    else
      phone<PurchaseStore>().start(GetProductDefinitions(offers, *_purchaseAttempts), this);
  }
  return _initialization->task();
}

bool PremiumPurchaseController::IsInitializated() const {
  return _initialization && _initialization->task().done() && _initialization->task().result();
}

std::vector<ProductDefinition> PremiumPurchaseController::GetProductDefinitions(
    const StoreOffers& offers, const PurchaseAttempts& attempts) {
  std::vector<ProductDefinition> definitions;
  std::set<std::string> ids;
  const auto add = [&](const Text& id) {
    if (ids.insert(id).second) definitions.push_back({id});
  };
  for (const auto& [id, offer] : offers)
    for (const PremiumStoreRef& reference : offer->GetAllPremiumStoreRefs()) add(reference.productId);
  for (const auto& [productId, attempt] : attempts) add(productId);
  return definitions;
}

void PremiumPurchaseController::onInitialized() { _initialization->complete(true); }

void PremiumPurchaseController::onInitializeFailed(const std::string&) { _initialization->complete(false); }

const StoreProduct* PremiumPurchaseController::GetProduct(std::string_view id) const {
  return IsInitializated() && !_isDisposed ? phone<PurchaseStore>().product(id) : nullptr;
}

bool PremiumPurchaseController::ValidateProductIsAvailableToPurchase(std::string_view productId) const {
  const StoreProduct* product = GetProduct(productId);
  return product && product->availableToPurchase;
}

// The offer's present tier is checked first. Other tiers are accepted, too, because the state isn't known at
// the start, and a purchase leads to the next tier.
std::shared_ptr<StoreOffer> PremiumPurchaseController::GetStoreOfferForPurchaseEvent(
    const StoreProduct& purchased) const {
  std::shared_ptr<StoreOffer> ofAnotherTier;
  for (const auto& [id, offer] : _premiumStoreOffers) {
    const PremiumStoreRef* reference = offer->GetPremiumStoreRef();
    if (reference && reference->productId == purchased.id) return offer;
    if (!ofAnotherTier && std::ranges::count(offer->GetAllPremiumStoreRefs(), Text(purchased.id),
                                             &PremiumStoreRef::productId) > 0)
      ofAnotherTier = offer;
  }
  return ofAnotherTier;
}

// ---- Before the payment

Task<StorePurchaseResult> PremiumPurchaseController::PurchaseAsync(std::shared_ptr<const StoreOffer> offer) {
  if (const auto obstacle = FindObstacle(*offer)) co_return {.ErrorMessage = *obstacle};

  const Text productId = offer->GetPremiumStoreRef()->productId;
  const Task<StorePurchaseResult> outcome =
      _activePurchaseOperations.try_emplace(productId).first->second.task();
  bool isOpen = false;
  try {
    isOpen = co_await OpenAttempt(productId, offer);
  } catch (...) { logError(std::current_exception(), "a purchase attempt could not be opened"); }

  // An earlier purchase of the product that was delivered meanwhile, or the session's end, has answered already.
  if (!outcome.done()) {
    if (isOpen)
      phone<PurchaseStore>().purchase(productId, _accountToken);
    else
      Answer(productId, {.ErrorMessage = "An error occured when starting a purchase attempt for product " +
                                         productId + "."});
  }
  co_return co_await outcome;
}

std::optional<std::string> PremiumPurchaseController::FindObstacle(const StoreOffer& offer) const {
  const PremiumStoreRef* reference = offer.GetPremiumStoreRef();
  if (!reference) return "Offer " + offer.GetId() + " has no premium store ref.";

  const Text& id = reference->productId;
  const StoreProduct* product = GetProduct(id);
  if (!product) return "Cannot find product " + id + " for offer " + offer.GetId() + ".";
  if (!product->availableToPurchase) return "Product " + id + " is not available to purchase.";
  if (_activePurchaseOperations.contains(id.view()))
    return "There is already a purchase operation for product " + id + ".";
  const auto held = _heldPurchases.find(id.view());
  if (held != _heldPurchases.end() && IsOfAnotherAccount(held->second))
    return "Another account on this device has bought product " + id + " and not received it yet.";
  // What was paid for another offer comes first. An attempt that was cancelled is in nobody's way.
  if (const auto* attempt = _purchaseAttempts->find(id);
      attempt && attempt->offerId != offer.GetId() && held != _heldPurchases.end())
    return "There is already a purchase attempt for product " + id + ".";
  return std::nullopt;
}

// Opens the attempt on the backend first, so that the player never pays for a purchase that can't be
// completed.
Task<bool> PremiumPurchaseController::OpenAttempt(Text productId, std::shared_ptr<const StoreOffer> offer) {
  if (!co_await AskAboutHeldPurchase(productId)) co_return false;
  const auto attempt = co_await _vantorPurchaseController->StartPremiumPurchaseAttemptAsync(productId, offer);
  if (!attempt || attempt->productId != productId || !_premiumStoreOffers.contains(attempt->offerId))
    co_return false;
  (*_purchaseAttempts)[productId] = *attempt;
  co_return true;
}

void PremiumPurchaseController::onPurchaseFailed(const std::string& productId, const std::string& reason) {
  Answer(productId, {.ErrorMessage = reason});
}

// ---- After the payment

PurchaseListener::Processing PremiumPurchaseController::processPurchase(const StoreProduct& purchased) {
  _heldPurchases[purchased.id] = purchased;
  if (!IsOfAnotherAccount(purchased)) forget(ProcessPremiumPurchaseAsync(purchased));
  return Processing::Pending;
}

// Those of earlier versions have no token, and only the backend can tell.
bool PremiumPurchaseController::IsOfAnotherAccount(const StoreProduct& purchased) const {
  return !purchased.accountToken.empty() && purchased.accountToken != _accountToken;
}

Task<bool> PremiumPurchaseController::ProcessPremiumPurchaseAsync(StoreProduct purchased) {
  if (!_activeTransactionIds.insert(purchased.transactionId).second) co_return true;
  StorePurchaseResult result{.IsPaid = true};
  const OnExit finish([&, hasAttempt = _purchaseAttempts->contains(purchased.id)] {
    _activeTransactionIds.erase(purchased.transactionId);
    if (hasAttempt) Answer(purchased.id, result);  // Else whoever waits has a purchase of his own before him.
  });

  result = co_await CompleteAsync(purchased);
  if (!result.Success) co_return !result.IsOutcomeUnknown;
  // Also when the session has ended meanwhile: the attempt is gone, so the next one could not confirm the purchase.
  _purchaseAttempts->erase(purchased.id);
  _heldPurchases.erase(purchased.id);
  phone<PurchaseStore>().confirm(purchased);
  ReportToAttribution(purchased, !_isDisposed);
  co_return true;
}

Task<StorePurchaseResult> PremiumPurchaseController::CompleteAsync(StoreProduct purchased) {
  const StorePurchaseAttemptData* attempt = _purchaseAttempts->find(purchased.id);
  const auto presumed = attempt ? nullptr : GetStoreOfferForPurchaseEvent(purchased);
  const Text offerId = attempt ? attempt->offerId : presumed ? presumed->GetId() : Text();
  if (offerId.empty()) co_return {};
  using enum VantorPurchaseController::Manner;
  co_return co_await _vantorPurchaseController->PremiumPurchaseAsync(
      offerId, purchased.id, purchased.receipt, static_cast<float>(purchased.localizedPrice),
      purchased.isoCurrencyCode, attempt ? UntilAnswered : OnceAndSilently);
}

// Asks the backend about a purchase that the phone's store has kept. The store would deliver it instead of a
// new purchase, and if only its confirmation was lost, the player would then get nothing.
Task<bool> PremiumPurchaseController::AskAboutHeldPurchase(Text productId) {
  const auto held = _heldPurchases.find(productId.view());
  if (held == _heldPurchases.end() || _purchaseAttempts->contains(productId)) co_return true;
  const StoreProduct purchased = held->second;
  while (_activeTransactionIds.contains(purchased.transactionId))
    co_await nextFrame();  // It is being asked about.
  co_return !_heldPurchases.contains(purchased.id) || co_await ProcessPremiumPurchaseAsync(purchased);
}

void PremiumPurchaseController::Answer(std::string_view productId, StorePurchaseResult result) {
  const auto operation = _activePurchaseOperations.find(productId);
  if (operation != _activePurchaseOperations.end())
    _activePurchaseOperations.extract(operation).mapped().complete(std::move(result));
}

}  // namespace Tessarin
