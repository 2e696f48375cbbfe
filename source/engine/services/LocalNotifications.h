#pragma once
#include "engine/maths/Color.h"
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"
#include "engine/time/DateTime.h"

namespace engine {

enum class NotificationImportance : std::int32_t { None = 0, Low = 2, Default = 3, High = 4 };
enum class LockScreenVisibility : std::int32_t { Private = -1000, Secret = -1, Public = 1 };

// A group of notifications that the player sees, and can switch off, in the phone's settings. Authored files
// must write Private as a number.
struct NotificationChannel {
  Text id;
  Text name;
  Text description;
  NotificationImportance importance = NotificationImportance::Default;
  bool canBypassDnd = false;  // The channel's notifications also show in "do not disturb" mode.
  bool canShowBadge = true;
  bool enableLights = false;
  bool enableVibration = true;
  LockScreenVisibility lockScreenVisibility = LockScreenVisibility::Public;
  // Milliseconds of rest and vibration in turn. When it is empty, the phone's own pattern is used.
  List<std::int64_t> vibrationPattern;
};

enum class NotificationStyle : std::int32_t { None = 0, BigTextStyle = 2 };
enum class PresentationOptions : std::int32_t {
  None = 0,
  Badge = 1,
  Sound = 2,
  Alert = 4,
  SoundAndAlert = 6
};

struct Notification {
  Text identifier;
  Text title;
  Text body;
  DateTime fireTime;         // Local time.
  Text data;                 // Passed to the game when the player opens it through this notification.
  std::int32_t number = -1;  // The badge number on the game's icon; -1 for none.

  // Android
  Text channelId;
  Text smallIconId;
  std::optional<Duration> repeatInterval;  // Only stored: a notification is never shown twice.
  Text largeIconId;
  NotificationStyle style = NotificationStyle::None;
  std::optional<Color> color;
  bool shouldAutoCancel = false;  // The notification disappears when it is touched.
  bool usesStopwatch = false;

  // iPhone
  Text subtitle;
  Text categoryIdentifier;
  Text threadIdentifier;
  bool showInForeground = false;
  PresentationOptions foregroundPresentationOptions = PresentationOptions::SoundAndAlert;
};

// The notifications that a phone shows for the game, even while it isn't running. This stand-in shows none,
// but knows which ones would be visible.
class LocalNotifications {
 public:
  void registerChannel(const NotificationChannel& channel);  // Replaces a channel with the same id.

  // Replaces the notification with the same id. One on an unregistered channel is never shown.
  void schedule(int id, const Notification& notification);
  void cancel(int id);  // Removes a scheduled or displayed notification; an unknown id is no error.
  void cancelAllScheduled();
  void cancelAllDisplayed();

  // The data of the notification through which the player last came to the game; absent when he came in
  // another way.
  const Text& lastOpenedData() const { return lastOpenedData_; }

  // For tests: all notifications by id. Those whose time has come are displayed, the others wait.
  const std::map<int, Notification>& notifications() const { return notifications_; }
  void open(int id);  // Simulates that the player touches a displayed notification.

 private:
  List<NotificationChannel> channels_;
  std::map<int, Notification> notifications_;
  Text lastOpenedData_;
};

}  // namespace engine
