/*
 * Follows notifications from the game's sources to the phone: they are scheduled with the
 * controller, and a pause sent through the lifecycle dispatcher hands the chosen ones over. The
 * tests then look them up in the phone by the id derived from their template's identifier.
 */
#include "Core/Notifications/GameNotifications.h"

#include "Core/Notifications/NotificationUtils.h"
#include "engine/device/Clock.h"
#include "engine/device/Preferences.h"
#include "engine/services/Phone.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Lifecycle/LifecycleDispatcher.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Notifications/NotificationId.h"
#include "support/FakeTutorial.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

using namespace Aldoran::Notifications;

// With the notifications and texts that the game is delivered with.
class GameNotificationsTest : public engine::FrameworkTest {
 protected:
  GameNotificationsTest() {
    // Sets the clock to the noon from which the fire times in the test are counted.
    Clock::simulate({.utc = noon.toUtc()});
    const auto texts = Resolver::GetInstance<Aldoran::Localization::ILocalizationProvider>();
    const Task<bool> load = texts->LoadSavedCulture(Aldoran::Localization::TextSet::Complete);
    // The texts finish loading before the controller gets them, because the expected title is a
    // real text and not a key.
    frames(3);
    EXPECT_TRUE(load.result());
    controller->Initialize(std::make_shared<SettingsProvider>(), dispatcher, texts);
  }
  // Gives null if the phone holds nothing under that id, which is how the test sees that a
  // notification was left out.
  static const Notification* Find(std::string_view identifier) {
    const auto& all = phone<LocalNotifications>().notifications();
    const auto found = all.find(GetNotificationId(identifier));
    return found == all.end() ? nullptr : &found->second;
  }
  const DateTime noon = DateTime::local(2024, 3, 1, 12);
  const std::shared_ptr<LifecycleDispatcher> dispatcher = std::make_shared<LifecycleDispatcher>();
  const std::shared_ptr<NotificationsController> controller = std::make_shared<NotificationsController>();
};

TEST_F(GameNotificationsTest, ThePlayerHearsOfTheNextSquadMissionUnlessHeDoesNotWantTo) {
  // The function at the end supplies the time of the next missions in Unix seconds, one day after
  // noon. It becomes the fire time of the refreshed notification without a call to Schedule.
  const GameNotifications notifications(*controller, nullptr, std::make_shared<FakeTutorial>(), [this] {
    return static_cast<std::int64_t>(noon.addDays(1).toUnixSeconds());
  });
  const auto leave = [&] {
    // The later day goes in first, so the expected second day shows that the earliest wins and not
    // the first one given.
    for (const int day : {3, 2}) controller->Schedule({"SquadMissionCompletedTemplate", noon.addDays(day)});
    dispatcher->DispatchPause(true);
  };
  leave();
  ASSERT_TRUE(Find("SquadMissionCompletedTemplate"));
  EXPECT_EQ(Find("SquadMissionCompletedTemplate")->fireTime, noon.addDays(2));
  EXPECT_EQ(Find("SquadMissionCompletedTemplate")->title, "Your squad is back");
  ASSERT_TRUE(Find("SquadMissionsRefreshedTemplate"));
  EXPECT_EQ(Find("SquadMissionsRefreshedTemplate")->fireTime, noon.addDays(1));
  EXPECT_TRUE(Find("PlayerInactiveTemplate"));
  EXPECT_FALSE(Find("StaminaRefillTemplate")) << "nobody knows how much there is";

  dispatcher->DispatchPause(false);
  // Switches off one kind. After the next pause it must be gone from the phone, though it was
  // there before, while the other kind remains.
  Device::preferences().setInt(NotificationUtils::GetIsOnKey("SquadMissionCompletedTemplate"), 0);
  leave();
  EXPECT_FALSE(Find("SquadMissionCompletedTemplate"));
  EXPECT_TRUE(Find("SquadMissionsRefreshedTemplate"));
}

}  // namespace
}  // namespace Tessarin
