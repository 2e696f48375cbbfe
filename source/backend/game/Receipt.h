#pragma once
#include "backend/Refusal.h"
#include "framework/Vantor/API/Models/Purchases.h"

namespace backend::game {

// The transaction that a receipt proves, after checking that it is for this product. Only receipts of the
// stand-in store are known here: no money moves, and a real store's receipt is refused.
Text verifyReceipt(const Models::PremiumPurchasePost& purchase, const Text& productId);

}  // namespace backend::game
