#pragma once
#include "engine/tasks/Service.h"
#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/Notifications/DefaultScheduler.h"
#include "framework/Notifications/INotificationSource.h"
#include "framework/Notifications/Settings.h"

namespace Aldoran::Notifications {

// Informs the player about the game while he is away.
//
// When the game goes to the background, the controller collects the notifications of all sources and offers
// each one to the schedulers, one after the other, until one accepts it. The notifications that the
// schedulers choose are moved into the hours in which players may be disturbed, and the phone shows them at
// their time. When the player comes back, all of them are removed.
class NotificationsController final : public Service,
                                      public IPauseListener,
                                      public IUnpauseListener,
                                      public IQuitListener,
                                      public IDisposable {
 public:
  // The settings contain the channels, templates and schedulers.
  void Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                  std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                  std::shared_ptr<ILocalizationProvider> localizationProvider);
  void Dispose() override;
  Ref<Settings> GetSettings() const { return _settings; }

  void RegisterNotificationSource(std::shared_ptr<INotificationSource> source);
  void UnregisterNotificationSource(const std::shared_ptr<INotificationSource>& source);
  void RegisterNotificationsSource(std::shared_ptr<INotificationsSource> source);
  void UnregisterNotificationsSource(const std::shared_ptr<INotificationsSource>& source);

  static void RegisterChannel(const NotificationChannel& channel);
  // Replaces the template with the same identifier.
  void RegisterTemplate(NotificationTemplate& notificationTemplate);
  void UnregisterTemplate(const NotificationTemplate& notificationTemplate);
  // It is asked after those that were registered before.
  void RegisterScheduler(Ref<INotificationScheduler> scheduler);
  void UnregisterScheduler(const Ref<INotificationScheduler>& scheduler);

  // Shown when the game goes to the background the next time. Without an enabled template it is dropped.
  void Schedule(const NotificationData& data);

  static void Cancel(std::string_view identifier);
  static void CancelAll();

  // Returns the data of the notification through which the player last came to the game; absent when he came
  // in another way.
  static Text GetDataFromLastRespondedNotification();

 private:
  void OnPause() override { ScheduleAllNotifications(); }
  void OnUnpause() override;
  void OnQuit() override;

  void ScheduleAllNotifications();
  void Post(const NotificationData& data) const;
  DateTime MoveToSafeTime(DateTime fireTime) const;
  const NotificationTemplate* FindTemplate(const std::string& identifier) const;

  std::shared_ptr<ISettingsProvider<Settings>> _settingsProvider;
  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::shared_ptr<ILocalizationProvider> _localizationProvider;
  Ref<Settings> _settings;
  Map<Ref<NotificationTemplate>> _templates;  // By identifier.
  std::vector<std::shared_ptr<INotificationSource>> _singleNotificationSources;
  std::vector<std::shared_ptr<INotificationsSource>> _multiNotificationSources;
  std::vector<Ref<INotificationScheduler>> _schedulers;
  DefaultScheduler _defaultScheduler;
};

}  // namespace Aldoran::Notifications
