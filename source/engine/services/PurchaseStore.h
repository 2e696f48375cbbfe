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
  std::string receipt;       // JSON with "Store", "TransactionID" and "Payload"
  std::string accountToken;  // As purchase() was told.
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
// A purchase stays with the store until the game confirms it, also from run to run. It is delivered again after every
// start, and when its product is bought once more, which costs nothing then. It remembers for which of the game's
// accounts that was: until then, none of the others can buy the product.
class PurchaseStore : public Service {
 public:
  // The reason for which a purchase fails when the player doesn't want it after all.
  static constexpr const char* userCancelled = "UserCancelled";

  // The listener is told once whether the start has worked. An earlier listener hears nothing more.
  void start(std::vector<ProductDefinition> definitions, Ref<PurchaseListener> listener);
  void detach(const PurchaseListener& listener);  // Does nothing when another listener has taken its place.

  const StoreProduct* product(std::string_view id) const;  // Null until the start has worked.
  // The token tells the game's accounts apart and names none of them.
  void purchase(std::string productId, std::string accountToken = "");
  void confirm(const StoreProduct& purchased);

  // The template of a PhoneDialog that asks before each purchase. When it is empty, the purchase goes through
  // without a question.
  std::string dialog;

  std::string startFailure;     // When not empty, starts fail for this reason.
  std::string purchaseFailure;  // The same for purchases: userCancelled, "PaymentDeclined".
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
  Task<> askAndPurchase(std::string productId, std::string accountToken);
  void finishPurchase(const std::string& productId, const std::string& accountToken);
  void deliver(const std::string& productId, const std::string& transactionId);

  Ref<PurchaseListener> listener_;
  int starts_ = 0;  // Numbers the starts, so that answers for earlier listeners can be recognised.
  std::map<std::string, StoreProduct, std::less<>> products_;
};

}  // namespace engine
