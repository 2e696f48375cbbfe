/*
 * Gives store tests a running session on a local backend whose store document is fixed, along with
 * short helpers to buy, wait and read balances. The constructor publishes the document before the
 * session starts, and the setup then loads player data, feature status and store in that order.
 * The helpers look up the services at each call, so they go on working after a reboot has replaced
 * the session.
 */
#pragma once
#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupData.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/StoreController.h"
#include "View/Popups/Popup.h"
#include "View/Popups/PopupController.h"
#include "engine/services/Phone.h"
#include "support/SessionTest.h"

namespace Tessarin {

// Base of tests for purchases in the running game, with the local backend and a small store.
class StoreSessionTest : public SessionTest {
 protected:
  // Publishes in the constructor because the base class starts the session in SetUp, and the store
  // has to be there by then.
  StoreSessionTest() {
    // Each offer stands for one case: a plain price, a price out of reach that also overrides
    // another offer, a free offer with a limit, a time limit, two offers that share one product of
    // the phone's store, a price paid by an advert, and an offer hidden in the store. Tests
    // calculate with these amounts, so a change here changes their expected numbers.
    backend.documents().publish("1.0.0.2-1", {{"store", R"({"result": [
      {"id": "Coins", "enabled": true, "tiers": [
        {"costs": [{"id": "HC", "amount": 5, "type": "currency"}], "rewards": [{"id": "SC", "amount": 100, "type": "currency"}]}]},
      {"id": "Dear", "enabled": true, "tiers": [
        {"costs": [{"id": "HC", "amount": 900000, "type": "currency"}], "rewards": [], "gameSpecificData": {"overrides": "Coins"}}]},
      {"id": "Gift", "enabled": true, "purchaseLimit": {"enabled": true, "amount": 2, "cooldown": 3600}, "tiers": [
        {"costs": [{"id": "SC", "amount": 0, "type": "currency"}], "rewards": [{"id": "SC", "amount": 1, "type": "currency"}],
         "gameSpecificData": {"notificationTemplateId": "ShopOfferTemplate"}}]},
      {"id": "Brief", "enabled": true, "tiers": [{"timeLimit": {"enabled": true, "duration": 600}, "rewards": []}]},
      {"id": "Amber", "enabled": true, "tiers": [
        {"premiumStoreRef": [{"platformId": "android", "productId": "amber"}], "rewards": [{"id": "HC", "amount": 100, "type": "currency"}]}]},
      {"id": "AmberSale", "enabled": true, "tiers": [
        {"premiumStoreRef": [{"platformId": "android", "productId": "amber"}], "rewards": [{"id": "HC", "amount": 150, "type": "currency"}]}]},
      {"id": "Advert", "enabled": true, "tiers": [
        {"costs": [{"id": "Ad_Coins", "amount": 1, "type": "ad"}], "rewards": [{"id": "SC", "amount": 30, "type": "currency"}]}]},
      {"id": "Wall", "enabled": true, "tiers": [
        {"costs": [{"id": "OfferWallCurrency", "amount": 1, "type": "ad"}], "rewards": [{"id": "HC", "amount": 2, "type": "currency"}],
         "gameSpecificData": {"isHiddenInStore": true}}]}]})"}});
  }
  void SetUp() override {
    // A fatal failure in the base only leaves the base's own SetUp. This check also stops here,
    // before the store is loaded in a session that never started.
    ASSERT_NO_FATAL_FAILURE(SessionTest::SetUp());
    ASSERT_TRUE(load());
  }

  // Does the same as the game's loading state for the store. Returns whether the phone's store has started.
  bool load() {
    // The store is initialized last, when balances and feature status are known. Tests also call
    // this again later to compare their numbers with fresh data from the backend.
    fetchPlayerData();
    finish(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus());
    return finish(store().InitializeAsync());
  }
  // The new session begins with a store that hasn't been loaded, so loading is part of the reboot.
  // References to offers or services taken before are not valid for the new session.
  void reboot() {
    ASSERT_TRUE(waitFor(forceReboot()));
    ASSERT_TRUE(playToTheEnd());
    ASSERT_TRUE(load());
  }
  // Waits for the task and returns its result. A fatal assertion can't be used in a function that
  // returns a value, so a task that doesn't end is recorded as a failure and its result is read
  // all the same.
  template <class T>
  T finish(const Task<T>& task) {
    EXPECT_TRUE(waitFor(task));
    return task.result();
  }

  static StoreController& store() { return *services().storeController; }
  // The id must be one of those published above. The reference belongs to the store of the current
  // session.
  static StoreOffer& offer(std::string_view id) { return *store().GetStoreOffers().at(id); }
  StorePurchaseResult buy(const char* offerId) { return finish(store().PurchaseAsync(offerId)); }
  // This is the synched balance. It doesn't include the price of a purchase that is still waiting
  // for its answer.
  static int balance(std::string_view currency) {
    return services().userDataController->GetSynchedBalance(currency).value();
  }

  // Returns the key of the title of the open popup, or an empty text.
  static std::string popupTitle() {
    // A popup with another kind of data also gives an empty text, so an empty text alone doesn't
    // prove that no popup is open.
    const Popup* shown = services().popupController->GetCurrentPopup();
    const auto* data = shown ? dynamic_cast<InformationPopupData*>(shown->Data.get()) : nullptr;
    return data ? data->TitleLocalizationKey : Text();
  }
};

}  // namespace Tessarin
