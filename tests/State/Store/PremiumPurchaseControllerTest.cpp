/*
 * Buys for money against a backend and a phone's store that can be made to fail at a chosen step.
 * A purchase opens an attempt at the backend, is charged by the phone's store, sends its receipt
 * for completion and is then confirmed, and until that confirmation the phone's store keeps it,
 * even through a restart. The tests break this path in one place, often restart the game, and
 * compare balances, charges, requests and reported events to see that nothing is paid or delivered
 * twice. The last test needs no session and checks only how receipts are translated.
 */
#include "State/Store/PremiumPurchaseController.h"

#include "Data/Requests/Store.h"
#include "State/Store/StoreSessionTest.h"
#include "State/Store/VantorPurchaseController.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Records.h"
#include "engine/services/Attribution.h"
#include "player/Screen.h"

namespace Tessarin {
namespace {

// Two offers, Amber for 100 and AmberSale for 150, share the product amber. Many tests rest on
// this, because an unfinished purchase of one stands in the way of the other.
class PremiumPurchaseTest : public StoreSessionTest {
 protected:
  // Method, space and path, the form in which timesAsked counts requests. The path ends with the
  // offer, so completions for AmberSale aren't counted.
  static constexpr const char* kCompletion = "POST /store/premium/completeAttempt/Amber";

  static PurchaseStore& phoneStore() { return phone<PurchaseStore>(); }
  static std::ptrdiff_t timesAttributed(const std::string& name) {
    return std::ranges::count(phone<Attribution>().events, name, &Attribution::Event::name);
  }
  // The player closes the popups on the way. The last one tells him of the failure and its reason.
  StorePurchaseResult failToBuy(const char* offerId, const char* title = "error_PurchaseFailed_title") {
    // The purchase has to be done before the title is checked, because playUntil answers the
    // popups that come earlier. The last one is then still open and is closed by hand.
    const auto purchase = store().PurchaseAsync(offerId);
    EXPECT_TRUE(playUntil([&] { return purchase.done(); }));
    EXPECT_FALSE(purchase.result().Success);
    EXPECT_TRUE(waitUntil([&] { return popupTitle() == title; }, 5)) << popupTitle();
    // A reason isn't always given, but if there is one the player must be able to read it.
    if (const std::string reason = purchase.result().ErrorMessage; !reason.empty())
      EXPECT_TRUE(player::Screen::shows(reason)) << reason;
    EXPECT_TRUE(press("btn_OK"));
    wait(1);
    EXPECT_EQ(popupTitle(), "");
    return purchase.result();
  }
  // Leaves a purchase that is charged, not delivered and not confirmed. Only the next completion
  // is refused, so a later try succeeds unless the test prevents it. Callers wrap this in
  // ASSERT_NO_FATAL_FAILURE, because a failed ASSERT leaves only the helper and not the test.
  void payWithoutCompletion() {
    backend.refuseNext<CompletePremiumPurchaseAttemptRequest>(
        backend::Refusal::ofRule("busy", "Conflict: try later"));
    failToBuy("Amber", "error_PurchaseLate_title");
    ASSERT_EQ(phoneStore().unconfirmedTransactions().size(), 1u);
  }
};

TEST_F(PremiumPurchaseTest, IsPaidOnceDeliveredOnceAndReported) {
  EXPECT_EQ(phoneStore().definitions.size(), 1u);  // Two offers have the same product.
  EXPECT_EQ(offer("Amber").GetPremiumProduct()->localizedPriceText, "$4.99");
  // The phone's store hands over each purchase twice, and still every count below must rise by one
  // per purchase.
  phoneStore().deliversTwice = true;
  const int amber = balance("HC");

  for (int bought = 1; bought <= 2; ++bought) {
    const StorePurchaseResult result = buy("Amber");
    ASSERT_TRUE(result.Success);
    EXPECT_EQ(result.ReceivedRewards[0].amount, 100);
    EXPECT_EQ(balance("HC"), amber + 100 * bought);
    EXPECT_EQ(phoneStore().timesCharged, bought);
    EXPECT_EQ(timesAsked(kCompletion), bought);
    EXPECT_EQ(timesAttributed("af_purchase"), bought);
    // Stays at 1 in the second round, when af_purchase is at 2.
    EXPECT_EQ(timesAttributed("af_first-purchase"), 1);
    EXPECT_TRUE(phoneStore().unconfirmedTransactions().empty());
  }
  const auto& reported = phone<Attribution>().events.back().values;
  EXPECT_EQ(reported.at("af_revenue"), "$4.99");
  EXPECT_EQ(reported.at("af_content_id"), "amber");
  for (const ServerRequest& request : server.requests())
    if (request.method + " " + request.path == kCompletion) {
      // The price of $4.99 is sent as the whole number 4. The comma belongs to the search: without
      // it, 4.99 would match as well.
      EXPECT_NE(request.body.find(R"("userLocalPrice":4,)"), std::string::npos) << request.body;
    }
}

TEST_F(PremiumPurchaseTest, WhatWasPaidAndNotCompletedArrivesOnceAfterTheNextStart) {
  // The first round starts a new session in the same process, the second one launches the whole
  // game again.
  for (const bool isRelaunch : {false, true}) {
    const int amber = balance("HC");
    ASSERT_NO_FATAL_FAILURE(payWithoutCompletion());
    if (isRelaunch) {
      relaunch();
      ASSERT_TRUE(playToTheEnd());
      ASSERT_TRUE(load());
    } else {
      const auto oldStore = services().storeController;  // Some task may still hold it.
      ASSERT_NO_FATAL_FAILURE(reboot());
    }
    ASSERT_TRUE(waitUntil([] { return phoneStore().unconfirmedTransactions().empty(); }, 5));
    EXPECT_EQ(balance("HC"), amber + 100);
    // It is 1 in both rounds, because the relaunch empties the list of events before the second
    // purchase is completed and reported.
    EXPECT_EQ(timesAttributed("af_purchase"), 1);
  }
}

// The backend carries out what the player has asked for, and he gets something else in place of its answer.
TEST_F(PremiumPurchaseTest, WhenAnswersGetLostEachPurchaseStillCountsOnce) {
  for (const ServerAnswer& instead :
       {ServerAnswer{.cutAfter = 0}, ServerAnswer{.status = 502}, ServerAnswer{.status = 503}}) {
    SCOPED_TRACE(instead.status);
    const int amber = balance("HC"), coins = balance("SC"), charged = phoneStore().timesCharged;
    // Counts go on from round to round, so each round compares with its own beginning.
    const auto completed = timesAsked(kCompletion);
    // Loses the first answer for each path. The set remembers the paths, insert tells whether this
    // one is new, and a repeated request goes through to the backend. The lambda is mutable
    // because it changes its own copy of the set.
    intercept([&, lost = std::set<std::string>()](
                  const ServerRequest& request) mutable -> std::optional<ServerAnswer> {
      // Whoever hears that the server is busy before he has paid doesn't pay.
      const bool isRefusal = instead.status == 503 && request.path.ends_with("/startAttempt");
      if (!request.path.starts_with("/store/") || isRefusal || !lost.insert(request.path).second)
        return std::nullopt;
      // The backend must carry out the request before the answer is replaced. Otherwise the
      // repetition would be the first purchase and nothing could be counted twice.
      backend.answer(request);
      return instead;
    });
    for (const char* offerId : {"Amber", "Coins"}) {
      const auto purchase = store().PurchaseAsync(offerId);
      ASSERT_TRUE(playUntil([&] { return purchase.done(); }));
      EXPECT_EQ(purchase.result().ReceivedRewards.size(), 1u) << offerId;
    }
    // One completion whose answer was lost and one repetition.
    EXPECT_EQ(timesAsked(kCompletion), completed + 2);
    // Amber brings 100 and Coins costs 5, so each round adds 95. The same number after the loading
    // shows that game and backend agree.
    EXPECT_EQ(balance("HC"), amber + 100 - 5);
    intercept({});
    ASSERT_TRUE(load());
    EXPECT_EQ(balance("HC"), amber + 100 - 5);
    EXPECT_EQ(balance("SC"), coins + 100);
    EXPECT_EQ(phoneStore().timesCharged, charged + 1);
  }
}

TEST_F(PremiumPurchaseTest, WhoMayHavePaidDoesNotReadThatNothingWasBought) {
  const int amber = balance("HC"), coins = balance("SC");
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    // The start of the attempt gets its real answer, so the purchase for money reaches the charge.
    // After that, each answer is an error although the backend has done its part.
    const bool isPurchase = request.path.starts_with("/store/") && !request.path.ends_with("/startAttempt");
    if (!isPurchase) return std::nullopt;
    backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  failToBuy("Coins", "error_PurchaseUnknown_title");
  failToBuy("Amber", "error_PurchaseLate_title");
  // Both purchases were carried out, so the balances change in spite of the two failures. This is
  // why the titles speak of an unknown result and of a late delivery.
  EXPECT_EQ(balance("HC"), amber - 5 + 100);
  EXPECT_EQ(balance("SC"), coins + 100);
}

TEST_F(PremiumPurchaseTest, WhoseReceiptIsRefusedIsPromisedNoDelivery) {
  // Refuses one completion for good instead of asking for patience, and so the popup has a
  // different title from the one after a busy backend.
  backend.refuseNext<CompletePremiumPurchaseAttemptRequest>(
      backend::Refusal(400, {"InvalidInputException", "invalidReceipt", "the receipt is not valid"}));
  const int amber = balance("HC");
  failToBuy("Amber", "error_PurchaseRefused_title");
  EXPECT_EQ(balance("HC"), amber);
  // The refused purchase is still unconfirmed. The new session sends its receipt again, and this
  // time nothing refuses it.
  ASSERT_NO_FATAL_FAILURE(reboot());
  ASSERT_TRUE(waitUntil([] { return phoneStore().unconfirmedTransactions().empty(); }, 5));
  EXPECT_EQ(balance("HC"), amber + 100) << "the game has asked again, as it says";
}

// Such a backend says that the receipt was used, and no more.
TEST_F(PremiumPurchaseTest, ALostAnswerOfABackendThatForgetsItsAnswersStillBringsTheGoods) {
  const int amber = balance("HC");
  intercept([this, isLost = false](const ServerRequest& request) mutable -> std::optional<ServerAnswer> {
    if (request.method + " " + request.path != kCompletion) return std::nullopt;
    ServerRequest unknown = request;
    // Without this header the backend can't recognise a repetition and give its first answer
    // again.
    unknown.headers.remove("x-tessarin-request-id");
    const ServerAnswer answer = backend.answer(unknown);
    // exchange returns the old value: the first time it is false and the game gets a 502, later it
    // is true and the game gets what the backend really says.
    return std::exchange(isLost, true) ? answer : ServerAnswer{.status = 502};
  });
  EXPECT_TRUE(buy("Amber").Success);
  EXPECT_EQ(balance("HC"), amber + 100);
  EXPECT_EQ(phoneStore().timesCharged, 1);
  EXPECT_TRUE(phoneStore().unconfirmedTransactions().empty());
  EXPECT_EQ(popupTitle(), "");
}

TEST_F(PremiumPurchaseTest, AReceiptThatWasUsedIsConfirmedWithoutRewards) {
  ASSERT_NO_FATAL_FAILURE(payWithoutCompletion());
  // This second refusal meets the repeated completion of the purchase that was already paid.
  // Buying Amber again finishes that one, so timesCharged stays at 1.
  backend.refuseNext<CompletePremiumPurchaseAttemptRequest>(
      backend::Refusal::ofRule("used", "Conflict: receipt already used"));
  const StorePurchaseResult result = buy("Amber");
  EXPECT_TRUE(result.Success);
  // An empty list differs from a missing one: the purchase is settled, but there is nothing new to
  // show.
  EXPECT_TRUE(result.ReceivedRewards.present() && result.ReceivedRewards.empty());
  EXPECT_EQ(phoneStore().timesCharged, 1);
  EXPECT_TRUE(phoneStore().unconfirmedTransactions().empty());
  EXPECT_EQ(popupTitle(), "");
}

// The sale's last day: paid, closed before the completion, and the next content knows neither offer nor product.
TEST_F(PremiumPurchaseTest, WhatWasPaidArrivesEvenWhenItsOfferHasGone) {
  const int amber = balance("HC");
  ASSERT_NO_FATAL_FAILURE(payWithoutCompletion());
  // Published before the relaunch, so that the next start loads a store without any offers.
  backend.documents().publish("1.0.0.3-1", {{"store", R"({"result": []})"}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_TRUE(load());
  ASSERT_TRUE(waitUntil([] { return phoneStore().unconfirmedTransactions().empty(); }, 5));
  EXPECT_EQ(balance("HC"), amber + 100);
}

TEST_F(PremiumPurchaseTest, OnAFullDeviceThePurchaseWaitsUntilThereIsRoom) {
  const int amber = balance("HC");
  // The refusal keeps the purchase open after the charge, so that the full disk meets it while it
  // is unfinished.
  backend.refuseNext<CompletePremiumPurchaseAttemptRequest>(
      backend::Refusal(507, {"InsufficientStorageException", "deviceIsFull", "full"}));
  const auto purchase = store().PurchaseAsync("Amber");
  ASSERT_TRUE(waitUntil([] { return phoneStore().timesCharged == 1; }));
  log.allow("can't store");
  // Switched on only after the charge, so that the earlier steps can still store what they need.
  Files::failAfter(0, Files::Failure::FullDisk);
  EXPECT_TRUE(waitUntil([] { return shows("storage_error_title"); }, 10));
  ASSERT_TRUE(press("btn_LeaveGame"));
  EXPECT_EQ(Device::timesSentToBackground, 1) << "he makes room";
  // With room again the same purchase goes on to its end; the player doesn't have to start
  // another.
  Files::failAfter(0, Files::Failure::None);
  ASSERT_TRUE(playUntil([&] { return purchase.done(); }));
  EXPECT_TRUE(purchase.result().Success);
  EXPECT_EQ(balance("HC"), amber + 100);
}

// The game was killed between the backend's answer and the confirmation, so the phone's store still has the purchase.
TEST_F(PremiumPurchaseTest, APurchaseThatWasDeliveredButNotConfirmedIsInNobodysWay) {
  for (const bool isFirstAnswerLost : {false, true}) {
    // Reads the stored entry while the purchase is unconfirmed, and only then lets it finish,
    // because the confirmation removes the entry. Writing it back afterwards gives the state that
    // a killed game would leave.
    const std::string unconfirmed = [&] {
      const auto purchase = store().PurchaseAsync("Amber");
      EXPECT_TRUE(waitUntil([] { return !phoneStore().unconfirmedTransactions().empty(); }));
      std::string stored = Device::preferences().getText("PurchaseStore.Unconfirmed");
      EXPECT_TRUE(finish(purchase).Success);
      return stored;
    }();
    Device::preferences().setText("PurchaseStore.Unconfirmed", unconfirmed);
    if (isFirstAnswerLost) answerInstead({{kCompletion, {.cutAfter = 0}}});
    ASSERT_NO_FATAL_FAILURE(reboot());
    wait(5);
    // If the backend answers, the old purchase is confirmed at the start. If the answer is lost,
    // it remains for the next purchase to settle.
    EXPECT_EQ(phoneStore().unconfirmedTransactions().size(), isFirstAnswerLost ? 1u : 0u);
    EXPECT_EQ(popupTitle(), "");
    intercept({});

    const int amber = balance("HC"), charged = phoneStore().timesCharged;
    EXPECT_EQ(buy("AmberSale").ReceivedRewards.size(), 1u);
    // Exactly 150: a second delivery of the old purchase would add another 100, and taking the old
    // one for the new would add no charge.
    EXPECT_EQ(balance("HC"), amber + 150);
    EXPECT_EQ(phoneStore().timesCharged, charged + 1);
  }
}

// Else the phone's store would deliver the old purchase in place of the new one, and the player would get nothing.
TEST_F(PremiumPurchaseTest, NothingIsBoughtUntilTheBackendHasToldOfAnUnconfirmedPurchase) {
  // The entry maps a product to its transaction, and no purchase was made in this test. As each
  // completion is cut off, the game can't learn what became of it.
  Device::preferences().setText("PurchaseStore.Unconfirmed", R"({"amber": "unconfirmed"})");
  answerInstead({{kCompletion, {.cutAfter = 0}}});
  ASSERT_NO_FATAL_FAILURE(reboot());
  wait(5);
  failToBuy("Amber");
  // The purchase stops before an attempt is opened, and so before any charge.
  EXPECT_EQ(timesAsked("POST /store/premium/startAttempt"), 0);
}

// It may belong to another account of this phone.
TEST_F(PremiumPurchaseTest, APurchaseThatTheBackendDoesntKnowStaysWithThePhonesStore) {
  Device::preferences().setText("PurchaseStore.Unconfirmed", R"({"amber": "of somebody else"})");
  ASSERT_NO_FATAL_FAILURE(reboot());
  wait(30);
  // One question in 30 seconds: an answer that the purchase is unknown isn't a reason to repeat
  // it.
  EXPECT_EQ(timesAsked(kCompletion), 1);
  EXPECT_EQ(popupTitle(), "");
  EXPECT_EQ(phoneStore().unconfirmedTransactions(), std::vector<std::string>{"of somebody else"});
}

TEST_F(PremiumPurchaseTest, WhatAnotherAccountHasBoughtWaitsForIt) {
  constexpr const char* accounts = "PurchaseStore.Accounts";
  const int amber = balance("HC");
  ASSERT_NO_FATAL_FAILURE(payWithoutCompletion());
  const std::string own = Device::preferences().getText(accounts);
  // Makes the paid purchase look like one of another account. The single refusal is already used
  // up, so this entry is what holds the delivery back after the reboot.
  Device::preferences().setText(accounts, R"({"amber": "of somebody else"})");
  ASSERT_NO_FATAL_FAILURE(reboot());
  wait(5);
  // The product is taken as long as the other purchase waits, so buying it fails without a second
  // charge.
  EXPECT_NE(failToBuy("Amber").ErrorMessage, "");
  EXPECT_EQ(phoneStore().timesCharged, 1);
  EXPECT_EQ(balance("HC"), amber);

  // With the original entry restored, the same transaction is completed and brings its 100.
  Device::preferences().setText(accounts, own);
  ASSERT_NO_FATAL_FAILURE(reboot());
  ASSERT_TRUE(waitUntil([] { return phoneStore().unconfirmedTransactions().empty(); }, 5));
  EXPECT_EQ(balance("HC"), amber + 100);
}

TEST_F(PremiumPurchaseTest, AProductBelongsToItsOfferOnlyWhileItsPurchaseIsPaidAndNotDelivered) {
  phoneStore().purchaseFailure = PurchaseStore::userCancelled;
  EXPECT_EQ(failToBuy("Amber").ErrorMessage, PurchaseStore::userCancelled);
  phoneStore().purchaseFailure = "";
  // A cancelled purchase was not paid, so the product is free for the other offer at once.
  EXPECT_TRUE(buy("AmberSale").Success);
  ASSERT_NO_FATAL_FAILURE(payWithoutCompletion());
  // Now Amber is paid and undelivered, which blocks AmberSale. The text speaks of an attempt; a
  // purchase that is still running is called an operation below.
  EXPECT_EQ(failToBuy("AmberSale").ErrorMessage, "There is already a purchase attempt for product amber.");

  // Not awaited, so the next call meets it while it runs. When it finishes, it has settled the
  // paid purchase and AmberSale can be bought again.
  const auto first = store().PurchaseAsync("Amber");
  EXPECT_EQ(buy("Amber").ErrorMessage, "There is already a purchase operation for product amber.");
  EXPECT_TRUE(finish(first).Success);
  EXPECT_TRUE(buy("AmberSale").Success);
}

TEST_F(PremiumPurchaseTest, NobodyIsChargedForAnAttemptThatCannotBeCompleted) {
  // The answers in turn lack the offer, name an unknown one, name another product, aren't an
  // object, or are an error. Each must end in the same message before the phone's store is asked.
  for (const ServerAnswer& answer : {responseOf(R"({"productId": "amber"})"),
                                     responseOf(R"({"productId": "amber", "offerId": "Unknown"})"),
                                     responseOf(R"({"productId": "other", "offerId": "Amber"})"),
                                     responseOf("[]"), ServerAnswer{.status = 500}}) {
    answerInstead({{"/startAttempt", answer}});
    const auto purchase = store().PurchaseAsync("Amber");
    ASSERT_TRUE(waitFor(purchase));  // Nothing else asks him anything before.
    EXPECT_EQ(purchase.result().ErrorMessage,
              "An error occured when starting a purchase attempt for product amber.")
        << answer.body;
  }
  EXPECT_EQ(phoneStore().timesCharged, 0);
  intercept({});
  // None of the failed attempts may keep the product occupied, not even for its other offer.
  EXPECT_TRUE(buy("AmberSale").Success);
}

TEST_F(PremiumPurchaseTest, AnErrorDuringTheCompletionEndsTheWaitAndLeavesThePurchaseUnconfirmed) {
  // The exception comes out of the game's own event in the middle of the completion, after the
  // charge. The waiting purchase must still end, and its transaction must stay for a later start.
  store().OnOfferStatesUpdated.add(this, [] { throw StateError("a listener fails"); });
  failToBuy("Amber", "error_PurchaseLate_title");
  log.expect("a listener fails");
  EXPECT_EQ(phoneStore().unconfirmedTransactions().size(), 1u);
}

TEST_F(PremiumPurchaseTest, TheEndOfTheSessionAnswersWhoeverWaits) {
  // Held here so that the controller outlives its disposal until the purchase has answered.
  const auto oldStore = services().storeController;
  const auto purchase = oldStore->PurchaseAsync("Amber");
  oldStore->Dispose();
  EXPECT_FALSE(finish(purchase).Success);
  EXPECT_EQ(phoneStore().timesCharged, 0);
}

TEST_F(PremiumPurchaseTest, WithoutThePhonesStoreNothingIsSoldForMoneyUntilItStarts) {
  // Set before the reboot, since the phone's store is started along with the session.
  phoneStore().startFailure = "PurchasingUnavailable";
  ASSERT_TRUE(waitFor(forceReboot()));
  ASSERT_TRUE(playToTheEnd());
  EXPECT_FALSE(load());
  EXPECT_FALSE(buy("Amber").Success);
  // Only offers for money depend on the phone's store; those for currency go on.
  EXPECT_TRUE(buy("Coins").Success);

  phoneStore().startFailure = "";
  // Another loading tries the start again, so no second reboot is needed.
  EXPECT_TRUE(load());
  EXPECT_TRUE(buy("Amber").Success);
}

TEST(PurchaseReceipts, GoToTheBackendInTheFormOfTheirStore) {
  // The first payload is JSON, and its two parts are sent as separate fields. The second is passed
  // on whole. The fake store has no payload and gets a receipt made from product and transaction.
  // An unknown store keeps its name and sends just the transaction. The texts are compared
  // exactly, so the order of the fields counts.
  const struct {
    PurchaseReceipt receipt;
    const char *provider, *options;
  } cases[] = {
      {{"GooglePlay", "t", R"({"json": "j", "signature": "s"})"},
       "android",
       R"({"data":"j","signature":"s","transactionId":"t"})"},
      {{"AppleAppStore", "t", "p"}, "apple", R"({"receipt":"p","transactionId":"t"})"},
      {{"fake", "t", ""},
       "fakeStore",
       R"({"receipt":"{\"valid\":\"True\", \"productId\":\"amber\", \"transactionId\":\"t\"}","transactionId":"t"})"},
      {{"Other", "t", "p"}, "Other", R"({"transactionId":"t"})"}};
  for (const auto& [receipt, provider, options] : cases) {
    EXPECT_EQ(VantorPurchaseController::ConvertStoreNameToVantorStoreId(receipt.Store), provider);
    EXPECT_EQ(reflect::toJson(VantorPurchaseController::CreatePremiumPurchaseOptionsFrom("amber", receipt)),
              options);
  }
}

}  // namespace
}  // namespace Tessarin
