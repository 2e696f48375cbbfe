#pragma once
#include "backend/Refusal.h"
#include "framework/Vantor/API/Models/Purchases.h"

namespace backend::game {

// Checks that the receipt is for this product, and returns its transaction id. Only receipts of the stand-in
// store, where no money is paid, are accepted. Those of a real store are refused.
Text verifyReceipt(const Models::PremiumPurchasePost& purchase, const Text& productId);

}  // namespace backend::game
