/*
 * Checks that a purchase still waiting to be repeated when the session ends is not sent again
 * after the reboot.
 */
#include "Data/Backend/OpenRequests.h"

#include "State/Store/StoreController.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

using OpenRequestsTest = GameTest;

TEST_F(OpenRequestsTest, WhatWaitsForABusyServerIsNotBoughtInTheNextSession) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const std::string purchase = "/store/purchaseOffer/Offer_Currency_Stamina";
  answerInstead({{purchase, {.status = 503, .headers = {{"Retry-After", "25"}}}}});
  forget(services().storeController->PurchaseAsync("Offer_Currency_Stamina"));
  wait(2);
  ASSERT_EQ(timesAsked("POST " + purchase), 1);
  // From here on a repeated purchase would no longer be turned away.
  intercept({});
  forget(forceReboot());
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 0; }));
  ASSERT_TRUE(playToTheEnd());
  // Longer than the 25 seconds of Retry-After, so a surviving repeat would show up as a second
  // POST.
  wait(30);
  EXPECT_EQ(timesAsked("POST " + purchase), 1);
  expectWhatTheBackendKnows();
}

}  // namespace
}  // namespace Tessarin
