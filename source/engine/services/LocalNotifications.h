#pragma once
#include "engine/maths/Color.h"
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"
#include "engine/time/DateTime.h"

namespace engine {

enum class NotificationImportance : std::int32_t { None = 0, Low = 2, Default = 3, High = 4 };
enum class LockScreenVisibility : std::int32_t { Private = -1000, Secret = -1, Public = 1 };

// What the player sees among the phone's settings, and can switch off there. Authored files know Private only by
// its number.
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
  List<std::int64_t> vibrationPattern;  // Milliseconds of rest and vibration in turn; empty: the phone's own.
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
  DateTime fireTime;         // Local.
  Text data;                 // Handed to the game when the player opens it through this notification.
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

// The notifications that a phone shows for the game, also while it isn't running. This one shows them to nobody,
// but knows what is to be seen when.
class LocalNotifications {
 public:
  void registerChannel(const NotificationChannel& channel);  // Replaces a channel with the same id.

  // Takes the place of the one with the same id. On a channel that isn't registered, nothing is ever shown.
  void schedule(int id, const Notification& notification);
  void cancel(int id);  // Removes a scheduled or displayed notification; an unknown id is no error.
  void cancelAllScheduled();
  void cancelAllDisplayed();

  // From the notification with which the player last came to the game; absent when he came without one.
  const Text& lastOpenedData() const { return lastOpenedData_; }

  // For tests. By id: those whose time has come are displayed, the others wait.
  const std::map<int, Notification>& notifications() const { return notifications_; }
  const List<NotificationChannel>& channels() const { return channels_; }
  void open(int id);  // Simulates the player's touch on a displayed notification.

 private:
  List<NotificationChannel> channels_;
  std::map<int, Notification> notifications_;
  Text lastOpenedData_;
};

}  // namespace engine
