/*
 * Accepts a purchase only when its receipt, read as JSON, names the expected product and the same
 * transaction as the purchase itself.
 */
#include "backend/game/Receipt.h"

#include "engine/reflection/Records.h"

namespace backend::game {

struct StandInReceipt {
  Text valid;
  Text productId;
  Text transactionId;
};

// Text that can't be parsed becomes a default receipt, which verifyReceipt then refuses with the
// same error as one that doesn't match.
static StandInReceipt readReceipt(std::string_view text) try {
  return reflect::fromJson<StandInReceipt>(text);
} catch (const FormatError&) { return {}; }

Text verifyReceipt(const Models::PremiumPurchasePost& purchase, const Text& productId) {
  if (purchase.storeProvider != "fakeStore" || !purchase.options)
    throw Refusal::ofInput("the local backend only takes receipts of the stand-in store");
  const StandInReceipt receipt = readReceipt(purchase.options->receipt);
  if (receipt.valid != "True" || receipt.productId != productId || receipt.transactionId.empty() ||
      receipt.transactionId != purchase.options->transactionId)
    throw Refusal(400, {"InvalidInputException", "invalidReceipt", "the receipt is not valid"});
  return receipt.transactionId;
}

}  // namespace backend::game
