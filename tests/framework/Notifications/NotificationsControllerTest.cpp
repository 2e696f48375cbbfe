/*
 * Checks which notifications the phone holds after the game is paused, resumed or quit. The
 * fixture writes texts, templates and settings as files; Start then loads them, stops the clock at
 * noon and connects the controller to a source. A test fills the source, sends a lifecycle event
 * through the dispatcher and looks up the result with Find. Pausing schedules and resuming clears,
 * so tests can repeat that pair for several cases. Settings must be written before Start.
 */
#include "framework/Notifications/NotificationsController.h"

#include "engine/device/Clock.h"
#include "engine/reflection/Class.h"
#include "engine/services/Phone.h"
#include "framework/Lifecycle/LifecycleDispatcher.h"
#include "framework/Localization/LocalizationTest.h"
#include "framework/Notifications/NotificationId.h"

namespace Aldoran::Notifications {

// Takes what is called "Own", and shows a reminder of its own.
class ReminderScheduler : public Asset, public INotificationScheduler {
 public:
  bool CanSchedule(const NotificationData& data) const override { return data.Identifier == "Own"; }
  // Accepts the notification without showing it, so whatever this scheduler takes never reaches
  // the phone.
  bool Schedule(const NotificationData& data) override { return CanSchedule(data); }
  void GetNotifications(std::vector<NotificationData>& notifications) override {
    notifications.push_back({"Reminder", Clock::localNow().addDays(1)});
  }
  // Throws on purpose, to show that a failing scheduler doesn't keep the controller from clearing
  // the rest.
  void Clear() override { throw StateError("can't forget"); }
};

}  // namespace Aldoran::Notifications

// An explicit instantiation must stand in a namespace that encloses its template, so
// Aldoran::Notifications is closed before it and opened again after.
template struct reflect::Class<Aldoran::Notifications::ReminderScheduler, engine::Asset>;

namespace Aldoran::Notifications {
namespace {

class Source : public INotificationSource, public INotificationsSource {
 public:
  std::optional<NotificationData> GetNotificationData() override { return single; }
  std::vector<NotificationData> GetNotificationsData() override {
    // An empty list counts as a failure here, so a test that wants no error in the log has to fill
    // data before the game pauses.
    if (data.empty()) throw StateError("nothing to tell");
    return data;
  }
  std::optional<NotificationData> single;
  std::vector<NotificationData> data;
};

class NotificationsControllerTest : public Localization::LocalizationTest {
 protected:
  NotificationsControllerTest() {
    // The reward text has two placeholders, so each notification from the Ready template must
    // bring two values.
    write("en.txt", "!#ready=Ready#! !#reward={0} waits for you, {1}#!");
    WriteTemplate("Ready", R"("_title": "ready", "_body": "reward")");
    WriteTemplate("Own", R"("_title": "ready")");
    // Disabled, so this template is shown only if a scheduler supplies the notification itself.
    WriteTemplate("Reminder", R"("_title": "ready", "_isEnabled": false)");
    WriteNotificationSettings("");
  }
  // The fields are bare JSON members; the comma before them is added here.
  void WriteTemplate(const std::string& identifier, const std::string& fields) const {
    write(identifier + ".json", R"({"type": "NotificationTemplate", "_channelId": "game", "_identifier": ")" +
                                    identifier + "\", " + fields + "}");
  }
  // Unlike in WriteTemplate, fields must be empty or begin with its own comma, because it directly
  // follows the list of templates.
  void WriteNotificationSettings(const std::string& fields) const {
    write("resources/Aldoran.Notifications.Settings.json",
          R"({"type": "Aldoran::Notifications::Settings", "_notificationChannels": [{"id": "game"}],
              "_notificationsTemplates": ["@Ready", "@Own", "@Reminder"])" +
              fields + "}");
  }
  void Start() {
    const auto texts = MakeProvider();
    EXPECT_TRUE(Finish(texts->LoadSavedCulture(TextSet::Complete)));
    // A stopped clock keeps the distance between now and each fire time exact, which the case at
    // 30 seconds depends on.
    Clock::simulate({.utc = noon.toUtc()});
    controller->Initialize(std::make_shared<SettingsProvider>(), dispatcher, texts);
    controller->RegisterNotificationSource(source);
    controller->RegisterNotificationsSource(source);
  }
  // The phone files notifications under the number made from their identifier, so there is at most
  // one for each. The pointer leads into the phone's own map: look it up again after each event.
  static const Notification* Find(std::string_view identifier) {
    const auto& all = phone<LocalNotifications>().notifications();
    const auto found = all.find(GetNotificationId(identifier));
    return found == all.end() ? nullptr : &found->second;
  }

  // Local time, because safe hours are meant in the player's own day; only the clock needs it in
  // UTC.
  const DateTime noon = DateTime::local(2024, 3, 1, 12);
  std::shared_ptr<LifecycleDispatcher> dispatcher = std::make_shared<LifecycleDispatcher>();
  std::shared_ptr<NotificationsController> controller = std::make_shared<NotificationsController>();
  std::shared_ptr<Source> source = std::make_shared<Source>();
};

TEST_F(NotificationsControllerTest, TellsThePlayerWhileHeIsAway) {
  Start();
  // The second entry has a blank identifier and must not disturb the first.
  source->data = {{"Ready", noon.addDays(1), {}, {}, {"A gem", "Ann"}, "shop"}, {" ", noon.addDays(1)}};
  dispatcher->DispatchPause(true);
  ASSERT_TRUE(Find("Ready"));
  EXPECT_EQ(Find("Ready")->title, "Ready");
  EXPECT_EQ(Find("Ready")->body, "A gem waits for you, Ann");
  EXPECT_EQ(Find("Ready")->data, "shop");
  EXPECT_EQ(Find("Ready")->fireTime, noon.addDays(1));
  EXPECT_EQ(Find("Ready")->color, std::nullopt);

  dispatcher->DispatchPause(false);
  EXPECT_FALSE(Find("Ready"));
}

TEST_F(NotificationsControllerTest, LetsPlayersSleep) {
  // Allows 9:00 to 21:30, both ends included. 7:30 moves to 9:00 the same day, and 21:31 to 9:00
  // the next day.
  WriteNotificationSettings(R"(, "_safeHourBegin": 9, "_safeHourEnd": 21, "_safeMinuteEnd": 30)");
  Start();
  const struct {
    DateTime wanted, shown;
  } cases[] = {
      {DateTime::local(2024, 3, 2, 7, 30), DateTime::local(2024, 3, 2, 9)},
      {DateTime::local(2024, 3, 2, 9), DateTime::local(2024, 3, 2, 9)},
      {DateTime::local(2024, 3, 2, 21, 30), DateTime::local(2024, 3, 2, 21, 30)},
      {DateTime::local(2024, 3, 2, 21, 31), DateTime::local(2024, 3, 3, 9)},
      {DateTime::local(2024, 3, 1, 12, 0, 30), DateTime::local(2024, 3, 1, 12, 0, 30)},
      {DateTime::local(2024, 3, 1, 12, 0, 29), {}},  // he has just left
  };
  for (const auto& [wanted, shown] : cases) {
    source->data = {{"Ready", wanted, {}, {}, {"A gem", "Ann"}}};
    dispatcher->DispatchPause(true);
    // A missing notification is compared as an empty DateTime, which is what the last case
    // expects: 29 seconds ahead is too soon, 30 is enough.
    EXPECT_EQ(Find("Ready") ? Find("Ready")->fireTime : DateTime(), shown) << wanted.toIso();
    dispatcher->DispatchPause(false);
  }
}

TEST_F(NotificationsControllerTest, SchedulersChoose) {
  WriteNotificationSettings(R"(, "_notificationSchedulers": ["@Scheduler"])");
  write("Scheduler.json", R"({"type": "ReminderScheduler"})");
  Start();
  source->data = {{"Own", noon.addDays(1)}, {"Reminder", noon.addDays(2)}};
  // All three share one identifier and so one place on the phone. The latest date is put in the
  // middle to show that neither the first nor the last entry wins by its position.
  for (const int day : {1, 3, 2}) source->data.push_back({"Ready", noon.addDays(day), {}, {}, {"", ""}});
  dispatcher->DispatchPause(true);
  EXPECT_FALSE(Find("Own"));
  ASSERT_TRUE(Find("Reminder")) << "disabled for others";
  // Day 1 is the scheduler's own reminder; the source's entry for day 2 was dropped with its
  // disabled template.
  EXPECT_EQ(Find("Reminder")->fireTime, noon.addDays(1));
  ASSERT_TRUE(Find("Ready"));
  EXPECT_EQ(Find("Ready")->fireTime, noon.addDays(3)) << "nobody takes it: the latest counts";

  // The scheduler's Clear throws while the game resumes. The error is logged, and Ready is removed
  // all the same.
  log.expect("can't forget");
  dispatcher->DispatchPause(false);
  EXPECT_FALSE(Find("Ready"));
}

TEST_F(NotificationsControllerTest, WhatFailsIsLeftOut) {
  Start();
  const auto broken = std::make_shared<Source>();
  controller->RegisterNotificationsSource(broken);
  // Registering the working source again puts it behind the broken one, so the failure comes first
  // in order of registration.
  controller->UnregisterNotificationsSource(source);
  controller->RegisterNotificationsSource(source);
  source->data = {{"Ready", noon.addDays(1)}, {"Own", noon.addDays(1)}};
  log.expect("nothing to tell");
  // Ready brings no values for its placeholders, so it is logged and left out. Own has only a
  // title without placeholders and still appears.
  log.expect("{1}");
  dispatcher->DispatchPause(true);
  EXPECT_FALSE(Find("Ready")) << "it lacks values for its text";
  EXPECT_TRUE(Find("Own"));
}

TEST_F(NotificationsControllerTest, ShowsNothingWithoutSettings) {
  // With this setting, quitting schedules notifications even though no pause came before it.
  WriteNotificationSettings(R"(, "_scheduleAllOnApplicationQuit": true)");
  source->single = {"Own", noon.addDays(1)};
  source->data = {{"Ready", noon}};
  Start();
  dispatcher->DispatchQuit();
  EXPECT_TRUE(Find("Own"));
  NotificationsController::Cancel("Own");
  EXPECT_FALSE(Find("Own"));

  // The settings are destroyed under a running controller. Pause, quit and a repeated Dispose must
  // then all pass without showing anything.
  SettingsProvider().Get()->destroy();
  frames();
  dispatcher->DispatchPause(true);
  dispatcher->DispatchQuit();
  controller->Dispose();
  controller->Dispose();
  EXPECT_FALSE(Find("Own"));
}

}  // namespace
}  // namespace Aldoran::Notifications
