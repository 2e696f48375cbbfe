/*
 * Simulates a shop whose unconfirmed purchases outlast a run, as JSON maps in the device's
 * preferences. start() and purchase() pass their work to answer(), which runs it later and drops
 * it if the listener has gone or another start() has come. A purchase then goes through the
 * optional dialogue to finishPurchase(), which records it, and to deliver(), which hands it to the
 * listener. confirm() removes the record.
 */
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

// Each by the id of its product: the transaction's id, and the token of the account that has bought it.
constexpr std::string_view unconfirmedPurchasesKey = "PurchaseStore.Unconfirmed";
constexpr std::string_view accountsKey = "PurchaseStore.Accounts";

// A key without a saved text reads as "{}", which gives an empty map.
Map<Text> load(std::string_view key) {
  return reflect::fromJson<Map<Text>>(Device::preferences().getText(key, "{}"));
}
void save(std::string_view key, const Map<Text>& purchases) {
  Device::preferences().setText(key, reflect::toJson(purchases));
}

Map<Text> loadUnconfirmedPurchases() { return load(unconfirmedPurchasesKey); }

// Returns an empty text both for a product without an entry and for one bought with an empty
// token; finishPurchase() treats them alike.
std::string accountOf(const std::string& productId) {
  const Map<Text> accounts = load(accountsKey);
  const Text* account = accounts.find(productId);
  return account ? std::string(account->view()) : "";
}

}  // namespace

template <class Answer>
void PurchaseStore::answer(Answer answer) {
  // The number of the start is copied now and compared when the answer runs. If a purchase is
  // asked for during start 1 and start() is called before its answer, 1 no longer equals 2 and the
  // answer is dropped.
  forget(answerLater([this, start = starts_, answer = std::move(answer)] {
    if (listener_ && start == starts_) answer();
  }));
}

void PurchaseStore::start(std::vector<ProductDefinition> newDefinitions, Ref<PurchaseListener> listener) {
  definitions = std::move(newDefinitions);
  listener_ = std::move(listener);
  products_.clear();
  // Raised before answer() copies it, so that this start's own answer still matches.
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
  // The loop runs over a map loaded once, so confirm() can remove entries from the preferences
  // meanwhile.
  for (const auto& [productId, transactionId] : loadUnconfirmedPurchases()) deliver(productId, transactionId);
}

void PurchaseStore::detach(const PurchaseListener& listener) {
  if (listener_.get() == &listener) listener_ = nullptr;
}

// The pointer is good until the next start(), which clears products_.
const StoreProduct* PurchaseStore::product(std::string_view id) const {
  const auto found = products_.find(id);
  return found == products_.end() ? nullptr : &found->second;
}

void PurchaseStore::purchase(std::string productId, std::string accountToken) {
  answer([this, productId = std::move(productId), accountToken = std::move(accountToken)] {
    dialog.empty() ? finishPurchase(productId, accountToken)
                   : forget(askAndPurchase(productId, accountToken));
  });
}

// A purchase of an earlier run, which only has to be delivered, costs nothing and needs no question.
Task<> PurchaseStore::askAndPurchase(std::string productId, std::string accountToken) {
  const StoreProduct* wanted = product(productId);
  const bool isPaid = loadUnconfirmedPurchases().contains(productId);
  const int start = starts_;
  // An unknown product skips the question, too, and finishPurchase() then reports it as
  // unavailable.
  const bool isWanted = !wanted || isPaid || co_await PhoneDialog::ask(dialog, wanted->localizedPriceText);
  // While the dialogue was open, the listener may have been detached or start() may have cleared
  // products_. For this reason `wanted` isn't used after the wait.
  if (!listener_ || start != starts_) co_return;
  isWanted ? finishPurchase(productId, accountToken) : listener_->onPurchaseFailed(productId, userCancelled);
}

void PurchaseStore::finishPurchase(const std::string& productId, const std::string& accountToken) {
  const StoreProduct* wanted = product(productId);
  if (!wanted || !wanted->availableToPurchase)
    return listener_->onPurchaseFailed(productId, "ProductUnavailable");
  if (!purchaseFailure.empty()) return listener_->onPurchaseFailed(productId, purchaseFailure);

  Map<Text> unconfirmed = loadUnconfirmedPurchases();
  // A purchase that is still unconfirmed keeps its transaction id and its account, and isn't
  // charged again.
  if (!unconfirmed.contains(productId)) {
    unconfirmed[productId] = newGuid();
    save(unconfirmedPurchasesKey, unconfirmed);
    Map<Text> accounts = load(accountsKey);
    accounts[productId] = accountToken;
    save(accountsKey, accounts);
    ++timesCharged;
    logInfo("The stand-in for the phone's store sells " + productId + "; no money moves");
  }
  const std::string owner = accountOf(productId);
  // If "a" has bought the product and not confirmed it, a purchase by "b" fails here, while one by
  // "a" delivers the old transaction again.
  if (!owner.empty() && owner != accountToken)
    return listener_->onPurchaseFailed(productId, "ExistingPurchasePending");
  deliver(productId, unconfirmed.at(productId));
}

void PurchaseStore::deliver(const std::string& productId, const std::string& transactionId) {
  const StoreProduct* known = product(productId);
  // A product that the last start() didn't name is skipped. Its purchase stays stored until a
  // start names it.
  if (!known) return;

  // A copy, because the listener may call start() while it handles the purchase, and that clears
  // products_.
  StoreProduct purchased = *known;
  purchased.transactionId = transactionId;
  purchased.accountToken = accountOf(productId);
  purchased.receipt =
      reflect::toJson(Map<Text>{{"Store", "fake"}, {"TransactionID", transactionId}, {"Payload", ""}});
  // The listener is tested before each round, as it may detach itself in the first. The second
  // round comes even when the first was confirmed.
  for (int times = deliversTwice ? 2 : 1; times > 0 && listener_; --times)
    if (listener_->processPurchase(purchased) == PurchaseListener::Processing::Complete) confirm(purchased);
}

void PurchaseStore::confirm(const StoreProduct& purchased) {
  Map<Text> unconfirmed = loadUnconfirmedPurchases();
  const Text* transactionId = unconfirmed.find(purchased.id);
  // The transaction must match as well as the product: a late confirm() for an earlier purchase
  // must not remove a newer one. Confirming twice does nothing.
  if (!transactionId || *transactionId != purchased.transactionId) return;
  // The account's entry stays behind; the next new purchase of the product overwrites it.
  unconfirmed.erase(purchased.id);
  save(unconfirmedPurchasesKey, unconfirmed);
}

std::vector<std::string> PurchaseStore::unconfirmedTransactions() const {
  std::vector<std::string> transactions;
  for (const auto& purchase : loadUnconfirmedPurchases()) transactions.push_back(purchase.value);
  return transactions;
}

}  // namespace engine
