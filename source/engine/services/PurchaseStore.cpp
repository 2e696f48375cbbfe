#include "engine/services/PurchaseStore.h"

#include "engine/core/Guid.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Records.h"
#include "engine/services/Phone.h"
#include "engine/services/PhoneDialog.h"
#include "engine/text/Format.h"

namespace engine {
namespace {

constexpr std::string_view unconfirmedPurchasesKey = "PurchaseStore.Unconfirmed";

// Returns the transaction's id for each product.
Map<Text> loadUnconfirmedPurchases() {
  return reflect::fromJson<Map<Text>>(Device::preferences().getText(unconfirmedPurchasesKey, "{}"));
}

void saveUnconfirmedPurchases(const Map<Text>& purchases) {
  Device::preferences().setText(unconfirmedPurchasesKey, reflect::toJson(purchases));
}

}  // namespace

template <class Answer>
void PurchaseStore::answer(Answer answer) {
  forget(answerLater([this, start = starts_, answer = std::move(answer)] {
    if (listener_ && start == starts_) answer();
  }));
}

void PurchaseStore::start(std::vector<ProductDefinition> newDefinitions, Ref<PurchaseListener> listener) {
  definitions = std::move(newDefinitions);
  listener_ = std::move(listener);
  products_.clear();
  ++starts_;
  answer([this] { finishStart(); });
}

void PurchaseStore::finishStart() {
  if (!startFailure.empty()) return listener_->onInitializeFailed(startFailure);

  for (const ProductDefinition& definition : definitions)
    products_[definition.id] = {.id = definition.id,
                                .localizedPriceText = "$" + formatValue(price, "0.00", invariantCulture),
                                .isoCurrencyCode = "USD",
                                .localizedPrice = price,
                                .availableToPurchase = !unavailableProducts.contains(definition.id)};
  listener_->onInitialized();
  for (const auto& [productId, transactionId] : loadUnconfirmedPurchases()) deliver(productId, transactionId);
}

void PurchaseStore::detach(const PurchaseListener& listener) {
  if (listener_.get() == &listener) listener_ = nullptr;
}

const StoreProduct* PurchaseStore::product(std::string_view id) const {
  const auto found = products_.find(id);
  return found == products_.end() ? nullptr : &found->second;
}

void PurchaseStore::purchase(std::string productId) {
  answer([this, productId = std::move(productId)] {
    dialog.empty() ? finishPurchase(productId) : forget(askAndPurchase(productId));
  });
}

// A purchase of an earlier run that only has to be delivered is free, and the player isn't asked.
Task<> PurchaseStore::askAndPurchase(std::string productId) {
  const StoreProduct* wanted = product(productId);
  const bool isPaid = loadUnconfirmedPurchases().contains(productId);
  const int start = starts_;
  const bool isWanted = !wanted || isPaid || co_await PhoneDialog::ask(dialog, wanted->localizedPriceText);
  if (!listener_ || start != starts_) co_return;
  isWanted ? finishPurchase(productId) : listener_->onPurchaseFailed(productId, "UserCancelled");
}

void PurchaseStore::finishPurchase(const std::string& productId) {
  const StoreProduct* wanted = product(productId);
  if (!wanted || !wanted->availableToPurchase)
    return listener_->onPurchaseFailed(productId, "ProductUnavailable");
  if (!purchaseFailure.empty()) return listener_->onPurchaseFailed(productId, purchaseFailure);

  Map<Text> unconfirmed = loadUnconfirmedPurchases();
  if (!unconfirmed.contains(productId)) {
    unconfirmed[productId] = newGuid();
    saveUnconfirmedPurchases(unconfirmed);
    ++timesCharged;
    logInfo("The stand-in for the phone's store sells " + productId + "; no money moves");
  }
  deliver(productId, unconfirmed.at(productId));
}

void PurchaseStore::deliver(const std::string& productId, const std::string& transactionId) {
  const StoreProduct* known = product(productId);
  if (!known) return;

  StoreProduct purchased = *known;
  purchased.transactionId = transactionId;
  purchased.receipt =
      reflect::toJson(Map<Text>{{"Store", "fake"}, {"TransactionID", transactionId}, {"Payload", ""}});
  for (int times = deliversTwice ? 2 : 1; times > 0 && listener_; --times)
    if (listener_->processPurchase(purchased) == PurchaseListener::Processing::Complete) confirm(purchased);
}

void PurchaseStore::confirm(const StoreProduct& purchased) {
  Map<Text> unconfirmed = loadUnconfirmedPurchases();
  const Text* transactionId = unconfirmed.find(purchased.id);
  if (!transactionId || *transactionId != purchased.transactionId) return;
  unconfirmed.erase(purchased.id);
  saveUnconfirmedPurchases(unconfirmed);
}

std::vector<std::string> PurchaseStore::unconfirmedTransactions() const {
  std::vector<std::string> transactions;
  for (const auto& purchase : loadUnconfirmedPurchases()) transactions.push_back(purchase.value);
  return transactions;
}

}  // namespace engine
