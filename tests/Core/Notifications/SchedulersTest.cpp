/*
 * Tests the notification schedulers one by one, without the controller that normally asks them.
 * Schedule offers a notification and answers whether the scheduler takes that kind;
 * GetNotifications then yields the ones to show. What is taken may still be dropped, because of a
 * switch, a time that has passed or a balance that is high enough. The first tests run on a bare
 * loop with a set clock, the later ones need content, a login and a wallet.
 */
#include "Core/Notifications/NotificationSources.h"
#include "Core/Notifications/PlayerInactiveScheduler.h"
#include "Core/Notifications/SquadMissionSchedulers.h"
#include "Core/Notifications/StaminaRefillScheduler.h"
#include "Core/Notifications/TemplatesScheduler.h"
#include "engine/assets/AssetReader.h"
#include "engine/device/Clock.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Registry.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/ContentTest.h"
#include "support/FakeTutorial.h"

namespace Tessarin {
namespace {

std::vector<NotificationData> Chosen(Aldoran::Notifications::INotificationScheduler& scheduler) {
  std::vector<NotificationData> chosen;
  scheduler.GetNotifications(chosen);
  return chosen;
}

class SchedulersTest : public engine::LoopTest {
 protected:
  SchedulersTest() { Clock::simulate({.utc = noon.toUtc()}); }
  const DateTime noon = DateTime::local(2024, 3, 1, 12);
};

TEST_F(SchedulersTest, OfSquadMissionsTheEarliestIsShown) {
  SquadMissionCompletedScheduler scheduler;
  // An identifier of another kind is refused with false, which is different from taking a
  // notification and not showing it.
  EXPECT_FALSE(scheduler.Schedule({"SquadMissionsRefreshedTemplate", noon.addDays(1)}));
  // The earliest day is in the middle, so neither keeping the first nor keeping the last would
  // pass.
  for (const int day : {3, 1, 2})
    EXPECT_TRUE(scheduler.Schedule({"SquadMissionCompletedTemplate", noon.addDays(day)}));
  ASSERT_EQ(Chosen(scheduler).size(), 1);
  EXPECT_EQ(Chosen(scheduler)[0].FireTime, noon.addDays(1));

  // Noon is the present moment, so this one counts as over. It still is the earliest and therefore
  // hides the later days, until Clear forgets them all.
  scheduler.Schedule({"SquadMissionCompletedTemplate", noon});
  EXPECT_TRUE(Chosen(scheduler).empty()) << "the earliest one is over";
  scheduler.Clear();
  scheduler.Schedule({"SquadMissionCompletedTemplate", noon.addDays(4)});
  EXPECT_EQ(Chosen(scheduler).size(), 1);
}

TEST_F(SchedulersTest, WhatIsSwitchedOffIsTakenAndDropped) {
  const std::string identifier = "SquadMissionsRefreshedTemplate";
  // Either switch is enough to silence the scheduler: the one for all notifications or the one for
  // this template. Each round sets its key back to 1, so the second key is tested alone.
  for (const std::string& key : {std::string("Notifications_Are_Enabled"),
                                 std::string("Notification_SquadMissionsRefreshedTemplate_Is_On")}) {
    SquadMissionsRefreshedScheduler scheduler;
    Device::preferences().setInt(key, 0);
    // The answer is true although nothing will be shown, because the kind belongs to this
    // scheduler.
    EXPECT_TRUE(scheduler.Schedule({identifier, noon.addDays(1)}));
    EXPECT_TRUE(Chosen(scheduler).empty()) << key;
    Device::preferences().setInt(key, 1);
    EXPECT_TRUE(scheduler.Schedule({identifier, noon.addDays(1)}));
    EXPECT_EQ(Chosen(scheduler).size(), 1) << key;
  }
}

TEST_F(SchedulersTest, NewSquadMissionsAreNewsOnlyToThoseWhoKnowThem) {
  const auto tutorial = std::make_shared<FakeTutorial>();
  tutorial->knowsSquadMissions = false;
  SquadMissionsNotificationsSource source(tutorial, [] { return 1'700'000'000; });
  EXPECT_TRUE(source.GetNotificationsData().empty());
  tutorial->knowsSquadMissions = true;
  const auto data = source.GetNotificationsData();
  ASSERT_EQ(data.size(), 1);
  EXPECT_EQ(data[0].FireTime.toUnixSeconds(), 1'700'000'000);
  // Both sides are parsed first, so spacing in the text doesn't matter.
  EXPECT_EQ(Json::parse(data[0].Data), Json::parse(R"({"notificationName": "SquadMissionsRefreshedTemplate",
                                                       "location": "SquadMissionList", "isExternal": false})"));
}

class AuthoredSchedulersTest : public engine::ContentTest {
 protected:
  // Stamina refills by 1 every 300 seconds up to 100, the numbers on which the expected fire times
  // below rest.
  AuthoredSchedulersTest()
      : ContentTest({{"currency", R"([{"id": "Stamina", "initialBalance": 100,
                        "refill": {"amountPerPeriod": 1, "periodInSec": 300, "maxAmount": 100}}])"}}) {
    resultOf(content->Update({.useContentPatches = false}));
    resultOf(Resolver::GetInstance<Aldoran::Vantor::Login::VantorLogin>()->Login("vantor"));
  }
  using VantorWallet = Aldoran::Vantor::Wallet::VantorWallet;
  const std::shared_ptr<VantorWallet> wallet = session->GetInstance<VantorWallet>();

  // Puts a balance into the wallet as if it had been fetched, with the last refill at
  // 2'000'000'000, so the next one is due at 2'000'000'300.
  void SetStamina(std::int32_t balance) const {
    wallet->ApplyFetchedCurrencyStates(
        List<Aldoran::Vantor::API::Models::WalletAccount>{
            {.balance = balance, .currency = "Stamina", .lastRefillTimestamp = 2'000'000'000}},
        true);
  }
};

TEST_F(AuthoredSchedulersTest, StaminaIsWorthAWordWhenThereIsLittleOfIt) {
  const struct {
    const char* fields;
    std::int32_t balance;
    // A balance of 60 lacks 40 points: one comes with the next refill and 39 periods follow, so it
    // is full at 2'000'000'300 + 39 * 300 = 2'000'012'000. The balances 74 and 75, like 89 and 90,
    // stand on both sides of the limit in their mode.
    int periods;  // after the next refill; -1: nothing is shown
  } cases[] = {
      {"{}", 60, 39},
      {"{}", 74, 25},
      {"{}", 75, -1},
      {R"({"_isPercentage": false})", 89, 10},
      {R"({"_isPercentage": false})", 90, -1},
  };
  const NotificationData data = StaminaRefillNotificationsSource().GetNotificationsData().at(0);
  for (const auto& [fields, balance, periods] : cases) {
    auto& scheduler = Asset::create<StaminaRefillScheduler>("stamina");
    // Fills the scheduler's fields from JSON; "{}" leaves its defaults in place.
    reflect::fillFields(scheduler, Json::parse(fields));
    EXPECT_FALSE(scheduler.Schedule(data)) << "no wallet";
    scheduler.SetVantorWallet(wallet);
    SetStamina(balance);
    EXPECT_TRUE(scheduler.Schedule(data));
    const auto chosen = Chosen(scheduler);
    // The comparison gives 1 or 0, so a case with -1 expects an empty list.
    ASSERT_EQ(chosen.size(), periods >= 0) << balance;
    if (chosen.empty()) continue;
    EXPECT_EQ(chosen[0].FireTime.toUnixSeconds(), 2'000'000'300 + periods * 300) << balance;
    EXPECT_EQ(chosen[0].Data, data.Data);
  }
}

TEST_F(AuthoredSchedulersTest, ListedTemplatesAreShownAndPlayersCalledBack) {
  write("Started.json", R"({"type": "NotificationTemplate", "_identifier": "Started"})");
  write("Events.json", R"({"type": "LiveEventScheduler", "_templates": ["@Started"]})");
  write("Inactive.json", R"({"type": "PlayerInactiveScheduler", "_fireInfo": [
      {"Days": 2, "Hours": 3, "Minutes": 4, "Seconds": 5, "Template": "@Started"}, {"Days": 900, "Template": "@Started"}]})");
  const AssetUse events = AssetReader().read("Events.json"), inactive = AssetReader().read("Inactive.json");

  auto& eventScheduler = *events.get<LiveEventScheduler>();
  // The scheduler takes just the identifiers of its listed templates, and "Ended" isn't among
  // them.
  EXPECT_FALSE(eventScheduler.Schedule({"Ended", Clock::localNow()}));
  EXPECT_TRUE(eventScheduler.Schedule({"Started", Clock::localNow()}));
  EXPECT_TRUE(eventScheduler.Schedule({"Started", Clock::localNow().addDays(7)}));
  const auto started = Chosen(eventScheduler);
  ASSERT_EQ(started.size(), 2);
  // Both share one identifier and so one place in the phone. Handing over the later event first
  // lets the nearer one replace it.
  EXPECT_LT(started[1].FireTime, started[0].FireTime) << "the phone keeps the last one";
  EXPECT_FALSE(Asset::create<ShopOfferScheduler>("offers").Schedule({"Started", Clock::localNow()}));

  // The reminders for absent players are chosen even with this switch off, unlike the squad
  // missions above.
  Device::preferences().setInt("Notifications_Are_Enabled", 0);
  Clock::simulate();
  const DateTime now = Clock::localNow();
  const auto reminders = Chosen(*inactive.get<PlayerInactiveScheduler>());
  ASSERT_EQ(reminders.size(), 2);
  // The parts add up: 2 days and 3 hours are 51 hours, and with 4 minutes and 5 seconds that makes
  // 183845 seconds.
  EXPECT_EQ(reminders[0].FireTime - now, Duration::fromSeconds(((2 * 24 + 3) * 60 + 4) * 60 + 5));
  // The 900 days in the file are cut to 90.
  EXPECT_EQ(reminders[1].FireTime - now, Duration::fromDays(90));
  EXPECT_EQ(Json::parse(reminders[0].Data)["location"].text(), "WorldMap");
}

}  // namespace
}  // namespace Tessarin
