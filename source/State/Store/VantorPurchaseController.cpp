/*
 * Turns purchases into backend requests, and their answers into result structs. Purchases with
 * currencies share SendPurchase(), which reserves the cost in the foreseen balance while the
 * request runs. Real money takes two requests, one before the payment and one with its receipt,
 * and both register the same lock. A receipt that was already used counts as a success, which is
 * why the conflict code is treated apart from other refusals.
 */
#include "State/Store/VantorPurchaseController.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Requests/Player.h"
#include "Data/Requests/Store.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Data/Store/StoreOffer.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Store/StoreController.h"
#include "engine/core/OnExit.h"
#include "engine/reflection/Records.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/API/Models/StoreId.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Tessarin {
namespace {

// Compared with the whole message of the answer. If the backend's wording differs, a receipt that
// was used before counts as a failed purchase.
constexpr std::string_view kReceiptAlreadyUsed = "Conflict: receipt already used";

struct ErrorResponse {
  Text message;
};

// The payload of a Google Play receipt is itself JSON text, which is parsed into these two fields.
struct GooglePlayReceiptPayload {
  Text json;
  Text signature;
};

bool HasSucceeded(const Network::Request& request) {
  return request.GetState() == Network::RequestState::Succeeded;
}

// Reads the rewards from the answer itself, because the player's data has only those of the latest answer,
// which may already be another one.
List<Models::ReceivedReward> GetReceivedRewards(const Text& offerId,
                                                const TessarinRequestResponse* response) {
  // Stays empty without a response or without an entry for this offer. If several entries have its
  // id, the last one counts.
  List<Models::ReceivedReward> rewards;
  if (response)
    for (const StoreOfferData& data : response->updatedData.storeOffers)
      if (data.id == offerId) rewards = data.rewards;
  return rewards;
}

template <class TResult>
TResult FailureOf(const Network::Request& request) {
  // Without an operation of this type there is nothing to read, so the result keeps its default
  // values.
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request.GetOperation());
  if (!operation) return {};
  return {.ResponseCode = operation->GetResponseCode(), .IsOutcomeUnknown = operation->IsOutcomeUnknown()};
}

// A conflict may have gone by the next time.
bool IsRefusedForGood(const Network::Request& request) {
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request.GetOperation());
  // Without such an operation the answer is false, so a receipt counts as refused only when the
  // operation itself says so.
  return operation && operation->IsRefused() &&
         operation->GetResponseCode() != StoreController::kConflictErrorCode;
}

}  // namespace

PurchaseReceipt PurchaseReceipt::Read(std::string_view text) {
  return reflect::fromJson<PurchaseReceipt>(text);
}

VantorPurchaseController::VantorPurchaseController(std::shared_ptr<BackendCore> backendCore,
                                                   Ref<Aldoran::Vantor::Economy::VantorEconomy> economy,
                                                   Ref<ErrorHandler> errorHandler)
    : _backendCore(std::move(backendCore)),
      _vantorEconomy(std::move(economy)),
      _errorHandler(std::move(errorHandler)) {}

// ---- Purchases with currencies

template <class TEndpoint>
Task<std::shared_ptr<Network::RequestOf<TEndpoint>>> VantorPurchaseController::SendPurchase(
    Offer offer, std::int32_t quantity) {
  Models::CostItem price;
  // Multiplied in 64 bits, because a large quantity can exceed 32: 100,000 times 50,000 is
  // 5,000,000,000. Without a price to choose, the default cost item is used.
  if (const Cost* cost = ShopOfferUtils::ChoosePrice(*offer, *_vantorEconomy))
    price = {.type = cost->type, .amount = std::int64_t{cost->amount} * quantity, .id = cost->id};
  const auto request = _backendCore->CreateRequest<TEndpoint>();
  request->data.path.offerId = offer->GetId();
  // The body names the currency and the quantity, but not the amount computed above, which serves
  // only the foreseen balance.
  request->data.body = Models::PurchasePost{.wantedQuantity = quantity, .currencyType = price.id};

  const auto foreseen = _vantorEconomy->ForeseeCosts(_vantorEconomy->CreateCosts(price), true);
  // Runs however the task ends, even by an exception, so a failed purchase doesn't leave its costs
  // in the foreseen balance. The economy may have gone during the wait, hence the checks.
  const OnExit withdraw([&] {
    if (_vantorEconomy && _vantorEconomy->IsValid()) _vantorEconomy->ForeseeCosts(foreseen, false);
  });
  co_await _backendCore->ManagedSend(request);
  co_return request;
}

Task<StorePurchaseResult> VantorPurchaseController::PurchaseAsync(Offer offer) {
  // The offer is passed on by value as a shared pointer, so it is still there for its id after the
  // wait.
  const auto request = co_await SendPurchase<PurchaseStoreOfferRequest>(offer, 1);
  if (!HasSucceeded(*request)) co_return FailureOf<StorePurchaseResult>(*request);
  co_return {.Success = true, .ReceivedRewards = GetReceivedRewards(offer->GetId(), request->GetSuccess())};
}

Task<StoreScaledPurchaseResult> VantorPurchaseController::PurchaseScaledAsync(Offer offer,
                                                                              std::int32_t wantedQuantity) {
  const auto request = co_await SendPurchase<PurchaseScaledStoreOfferRequest>(offer, wantedQuantity);
  if (!HasSucceeded(*request)) co_return FailureOf<StoreScaledPurchaseResult>(*request);
  // The rewards come from the response as a whole, not from the offer's entry as in
  // PurchaseAsync(). A success without a response gives an empty list.
  const TessarinRequestResponse* response = request->GetSuccess();
  co_return {.Success = true, .ReceivedRewards = response ? response->rewards : List<Reward>()};
}

// ---- Purchases with real money

Task<std::optional<StorePurchaseAttemptData>> VantorPurchaseController::StartPremiumPurchaseAttemptAsync(
    Text productId, Offer offer) {
  const auto request = _backendCore->CreateRequest<StartPremiumPurchaseAttemptRequest>();
  request->data.body = StorePurchaseAttemptData{productId, offer->GetId(), offer->GetTierIndex()};
  request->RegisterLock(StoreController::kLock);  // Earlier purchases are completed first.
  co_await request->Send();
  // Copied out, because the request ends with this task. Every failure gives nullopt, without a
  // reason.
  if (const StorePurchaseAttemptData* attempt = request->GetSuccess()) co_return *attempt;
  co_return std::nullopt;
}

// Takes its strings by value, because the task outlives the call. It ends in one of three ways:
// with the rewards of the answer, as a success without rewards after the player's data has been
// loaded afresh, or as a failure that is marked as paid.
Task<StorePurchaseResult> VantorPurchaseController::PremiumPurchaseAsync(Text offerId, Text productId,
                                                                         std::string receipt,
                                                                         float userLocalPrice,
                                                                         Text userLocalCurrency,
                                                                         Manner manner) {
  // Throws FormatError if the receipt can't be read, before any request is created.
  const PurchaseReceipt proof = PurchaseReceipt::Read(receipt);
  const auto request = _backendCore->CreateRequest<CompletePremiumPurchaseAttemptRequest>();
  request->data.path.offerId = offerId;
  request->data.body = CompletePremiumPurchaseAttemptRequest::Body{
      .purchaseBody =
          Models::PremiumPurchasePost{.wantedQuantity = 1,
                                      .options = CreatePremiumPurchaseOptionsFrom(productId, proof),
                                      .storeProvider = ConvertStoreNameToVantorStoreId(proof.Store),
                                      .userLocalPrice = static_cast<std::int32_t>(userLocalPrice),
                                      .userLocalCurrency = userLocalCurrency},
      .productId = productId};
  request->RegisterLock(StoreController::kLock);

  // This task holds the controller as long as the request can ask for another try.
  const RetryDelegate untilAnswered =
      std::bind_front(&VantorPurchaseController::PremiumPurchaseRetryHandler, this);
  // The first manner leaves the decision about another try to PremiumPurchaseRetryHandler(). The
  // second bypasses it and doesn't involve the player.
  if (manner == Manner::UntilAnswered)
    co_await _backendCore->ManagedSend(request, untilAnswered);
  else
    co_await BackendCore::Send(request, &ErrorHandler::DoNothingRetryHandler);
  const bool hasSucceeded = HasSucceeded(*request);
  // A success in the silent manner goes on to the full load below, just like a receipt that was
  // already used.
  if (hasSucceeded && manner == Manner::UntilAnswered)
    co_return {.Success = true, .ReceivedRewards = GetReceivedRewards(offerId, request->GetSuccess())};
  // The receipt proves the payment, so IsPaid is set whatever the answer was. A conflict with
  // another message ends here too, but without IsReceiptRefused, so that the receipt isn't given
  // up.
  if (!hasSucceeded && !IsReceiptAlreadyUsed(request->GetOperation()))
    co_return {.IsOutcomeUnknown = FailureOf<StorePurchaseResult>(*request).IsOutcomeUnknown,
               .IsPaid = true,
               .IsReceiptRefused = IsRefusedForGood(*request)};
  // Nobody has heard yet what it has brought.
  co_await _backendCore->ManagedSend(_backendCore->CreateRequest<FullDataRequest>(),
                                     &ErrorHandler::SilentRetryHandler);
  co_return {.Success = true, .ReceivedRewards = noItems};
}

// An unknown name is returned unchanged. CreatePremiumPurchaseOptionsFrom() then fills in nothing
// but the transaction's id.
Text VantorPurchaseController::ConvertStoreNameToVantorStoreId(const Text& storeName) {
  if (storeName == "AppleAppStore") return Models::StoreId::Apple;
  if (storeName == "GooglePlay") return Models::StoreId::GooglePlay;
  if (storeName == "fake") return Models::StoreId::Fake;
  return storeName;
}

Models::PremiumPurchasePostOptions VantorPurchaseController::CreatePremiumPurchaseOptionsFrom(
    const Text& productId, const PurchaseReceipt& receipt) {
  Models::PremiumPurchasePostOptions options{.transactionId = receipt.TransactionID};
  const Text store = ConvertStoreNameToVantorStoreId(receipt.Store);
  if (store == Models::StoreId::GooglePlay) {
    // Throws FormatError if the payload isn't the expected JSON. PremiumPurchaseAsync() builds the
    // options before it sends, so no request has gone out by then.
    const auto payload = reflect::fromJson<GooglePlayReceiptPayload>(receipt.Payload.view());
    options.data = payload.json;
    options.signature = payload.signature;
  } else if (store == Models::StoreId::Apple) {
    options.receipt = receipt.Payload;
  } else if (store == Models::StoreId::Fake) {
    // Adds the quotes and escapes special characters, so the ids can't break the JSON. Product p1
    // and transaction t1 give {"valid":"True", "productId":"p1", "transactionId":"t1"}.
    const auto quoted = [](const Text& text) { return reflect::toJson(Text(text.view())); };
    options.receipt = R"({"valid":"True", "productId":)" + quoted(productId) + R"(, "transactionId":)" +
                      quoted(receipt.TransactionID) + "}";
  }
  return options;
}

Task<bool> VantorPurchaseController::PremiumPurchaseRetryHandler(
    bool timedOut, int currentTryIndex, int totalRetries,
    std::shared_ptr<TessarinWebRequestOperation> operation) {
  // The same receipt would meet the same conflict again, so another try is pointless. The error
  // handler may already be gone when a late answer arrives.
  if (!_errorHandler || IsReceiptAlreadyUsed(operation.get())) co_return false;
  const RetryDelegate decide = _errorHandler->GetDefaultRetryDelegate();
  co_return co_await decide(timedOut, currentTryIndex, totalRetries, operation);
}

bool VantorPurchaseController::IsReceiptAlreadyUsed(const Network::IRequestOperation* operation) const {
  // The code is checked first, so only the body of a conflict is parsed. A body that can't be
  // parsed counts as another kind of conflict.
  if (!operation || operation->GetResponseCode() != StoreController::kConflictErrorCode) return false;
  const auto error = _backendCore->GetVantorCore().GetJSONSerializer()->TryDeserialize<ErrorResponse>(
      operation->GetResponseData());
  return error && error->message == kReceiptAlreadyUsed;
}

}  // namespace Tessarin
