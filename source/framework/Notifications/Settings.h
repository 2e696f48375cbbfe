/*
 * Holds the authored choices that steer NotificationsController: which channels, templates and
 * schedulers it registers, when it cancels or schedules, and at what hours notifications may
 * appear. The values are plain fields, and the getters turn seconds, hours and minutes into
 * durations.
 */
#pragma once
#include "engine/reflection/References.h"
#include "framework/Notifications/INotificationScheduler.h"
#include "framework/Notifications/NotificationTemplate.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Notifications {

struct SettingsFields {
  std::int32_t _minRemainingTime = 30;  // Seconds.
  // The defaults run from 0:00 to 24:00, which covers the whole day, so no notification is moved.
  std::int32_t _safeHourBegin = 0;
  std::int32_t _safeMinuteBegin = 0;
  std::int32_t _safeHourEnd = 24;
  std::int32_t _safeMinuteEnd = 0;
  bool _cancelAllOnInitialize = true;
  // Concerns quitting only; a pause schedules the notifications whatever is set here.
  bool _scheduleAllOnApplicationQuit = false;
  List<NotificationChannel> _notificationChannels;
  // Null entries are skipped when the controller registers the templates.
  List<Ref<NotificationTemplate>> _notificationsTemplates;
  // The order matters: earlier schedulers are asked first.
  List<Ref<INotificationScheduler>> _notificationSchedulers;
};

// Loaded from assets/resources/Aldoran.Notifications.Settings.json.
class Settings : public Asset, SettingsFields {
 public:
  // Notifications that are due earlier than this are not shown.
  Duration GetMinRemainingTime() const { return Duration::fromSeconds(_minRemainingTime); }

  // The hours of the day in which players may be disturbed.
  Duration GetSafeTimeBegin() const { return TimeOfDay(_safeHourBegin, _safeMinuteBegin); }
  Duration GetSafeTimeEnd() const { return TimeOfDay(_safeHourEnd, _safeMinuteEnd); }

  bool CancelAllOnInitialize() const { return _cancelAllOnInitialize; }
  bool ScheduleAllOnApplicationQuit() const { return _scheduleAllOnApplicationQuit; }

  const List<NotificationChannel>& GetChannels() const { return _notificationChannels; }
  const List<Ref<NotificationTemplate>>& GetTemplates() const { return _notificationsTemplates; }
  const List<Ref<INotificationScheduler>>& GetSchedulers() const { return _notificationSchedulers; }

 protected:
  void validate() override;

 private:
  // Gives the time since midnight, which can be compared with timeOfDay(): 21 and 30 become 1290
  // minutes.
  static Duration TimeOfDay(int hours, int minutes) { return Duration::fromMinutes(hours * 60 + minutes); }
};

using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Notifications
