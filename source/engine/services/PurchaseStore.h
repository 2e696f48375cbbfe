#pragma once
#include <set>

#include "engine/core/Ref.h"
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace engine {

// A product that the game sells. All products are consumable, so they can be bought again.
struct ProductDefinition {
  enum class Type { Consumable };
  std::string id;
  Type type = Type::Consumable;
};

struct StoreProduct {
  std::string id;
  std::string localizedPriceText;  // "$4.99"
  std::string isoCurrencyCode;
  double localizedPrice = 0;
  bool availableToPurchase = false;

  // Set only for a product that is delivered after a purchase.
  std::string transactionId;
  std::string receipt;  // JSON with "Store", "TransactionID" and "Payload".
};

class PurchaseListener {
 public:
  enum class Processing {
    Complete,  // The purchase is confirmed at once.
    Pending,   // The store keeps it until confirm() is called.
  };

  virtual ~PurchaseListener() = default;
  virtual void onInitializeFailed(const std::string& reason) = 0;
  virtual Processing processPurchase(const StoreProduct& purchased) = 0;
  virtual void onPurchaseFailed(const std::string& productId, const std::string& reason) = 0;
  virtual void onInitialized() = 0;
};

// The phone's store, where the player pays with real money. This stand-in takes no money: its receipts name
// the store "fake", and only a backend for tests accepts them.
//
// The store keeps a purchase, also from run to run, until the game confirms it. It delivers the purchase
// again after every start, and when the same product is bought again, which is free in that case.
class PurchaseStore : public Service {
 public:
  // Tells the listener once whether the start has succeeded. An earlier listener is not called any more.
  void start(std::vector<ProductDefinition> definitions, Ref<PurchaseListener> listener);
  void detach(const PurchaseListener& listener);  // Does nothing when another listener has taken its place.

  const StoreProduct* product(std::string_view id) const;  // Null until the start has worked.
  void purchase(std::string productId);
  void confirm(const StoreProduct& purchased);

  // The template of a PhoneDialog that asks before each purchase. When it is empty, the purchase goes through
  // without a question.
  std::string dialog;

  std::string startFailure;  // When it is not empty, every start fails with this reason.
  // When it is not empty, every purchase fails with this reason, such as "UserCancelled" or
  // "PaymentDeclined".
  std::string purchaseFailure;
  bool deliversTwice = false;
  std::set<std::string> unavailableProducts;
  double price = 4.99;  // Every product costs this, in US dollars.

  std::vector<ProductDefinition> definitions;  // The products that the last start() named.
  int timesCharged = 0;
  std::vector<std::string> unconfirmedTransactions() const;

 private:
  template <class Answer>
  void answer(Answer answer);
  void finishStart();
  Task<> askAndPurchase(std::string productId);
  void finishPurchase(const std::string& productId);
  void deliver(const std::string& productId, const std::string& transactionId);

  Ref<PurchaseListener> listener_;
  int starts_ = 0;  // Numbers the starts, so that answers for earlier listeners can be recognised.
  std::map<std::string, StoreProduct, std::less<>> products_;
};

}  // namespace engine
