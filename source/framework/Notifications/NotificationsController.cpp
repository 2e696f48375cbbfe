/*
 * Carries notifications from the game to the phone in two stages. Schedule() only hands the data
 * to a scheduler; nothing reaches the phone until ScheduleAllNotifications() runs, on a pause and,
 * if the settings ask for it, on quitting. That method passes the data of the sources through
 * Schedule(), collects what the schedulers give back and sends each item through Post(), which
 * builds the notification from its template. Initialize() must come first, because without
 * _settings nothing is collected or posted, and Dispose() brings that state back.
 */
#include "framework/Notifications/NotificationsController.h"

#include "engine/device/Clock.h"
#include "engine/services/Phone.h"
#include "engine/text/Unicode.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Notifications/NotificationId.h"

namespace Aldoran::Notifications {
namespace {

// Logs an error, so that the player still gets all other notifications.
template <class Step>
void Attempt(const Step& step) {
  try {
    step();
  } catch (...) { logError(std::current_exception(), "notifications: a part is left out"); }
}

// Removes one entry only, so an item that was registered twice stays registered once. An item that
// is not in the list changes nothing.
template <class T>
void EraseFirst(std::vector<T>& items, const T& item) {
  const auto found = std::ranges::find(items, item);
  if (found != items.end()) items.erase(found);
}

}  // namespace

void NotificationsController::Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                                         std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                                         std::shared_ptr<ILocalizationProvider> localizationProvider) {
  _settingsProvider = std::move(settingsProvider);
  _settings = _settingsProvider->Get();
  // Channels, templates and schedulers of the settings go through the same methods that game code
  // calls, so both kinds end up in the same lists.
  for (const auto& channel : _settings->GetChannels()) RegisterChannel(channel);
  for (const auto& each : _settings->GetTemplates())
    if (each) RegisterTemplate(*each);
  for (const auto& scheduler : _settings->GetSchedulers()) RegisterScheduler(scheduler);
  // Removes what an earlier run left on the phone, both waiting and displayed.
  if (_settings->CancelAllOnInitialize()) CancelAll();

  _lifecycleDispatcher = std::move(lifecycleDispatcher);
  if (_lifecycleDispatcher) _lifecycleDispatcher->Register(this);
  _localizationProvider = std::move(localizationProvider);
}

// Each provider is taken out of its field before it is told, so a second call finds null and does
// nothing. With _settings cleared, a later pause or quit posts nothing.
void NotificationsController::Dispose() {
  if (_settingsProvider) std::exchange(_settingsProvider, nullptr)->Unload();
  _settings = nullptr;
  if (_lifecycleDispatcher) std::exchange(_lifecycleDispatcher, nullptr)->Unregister(this);
}

void NotificationsController::RegisterNotificationSource(std::shared_ptr<INotificationSource> source) {
  _singleNotificationSources.push_back(std::move(source));
}
void NotificationsController::UnregisterNotificationSource(
    const std::shared_ptr<INotificationSource>& source) {
  EraseFirst(_singleNotificationSources, source);
}
void NotificationsController::RegisterNotificationsSource(std::shared_ptr<INotificationsSource> source) {
  _multiNotificationSources.push_back(std::move(source));
}
void NotificationsController::UnregisterNotificationsSource(
    const std::shared_ptr<INotificationsSource>& source) {
  EraseFirst(_multiNotificationSources, source);
}

void NotificationsController::RegisterChannel(const NotificationChannel& channel) {
  phone<LocalNotifications>().registerChannel(channel);
}
void NotificationsController::RegisterTemplate(NotificationTemplate& notificationTemplate) {
  // Keyed by the identifier at this moment. Post() takes the Android number from the identifier
  // too, so it should not change while the template is registered.
  _templates[notificationTemplate.GetIdentifier()] = &notificationTemplate;
}
void NotificationsController::UnregisterTemplate(const NotificationTemplate& notificationTemplate) {
  _templates.erase(notificationTemplate.GetIdentifier());
}
// A null entry is tolerated, because each loop over the schedulers checks for it.
void NotificationsController::RegisterScheduler(Ref<INotificationScheduler> scheduler) {
  _schedulers.push_back(std::move(scheduler));
}
void NotificationsController::UnregisterScheduler(const Ref<INotificationScheduler>& scheduler) {
  EraseFirst(_schedulers, scheduler);
}

// The order of registration decides: the first scheduler that returns true keeps the data, and
// later ones are not asked. The default scheduler gets only what all others declined. An exception
// from a scheduler leaves this method, and ScheduleAllNotifications() catches it for each item.
void NotificationsController::Schedule(const NotificationData& data) {
  const NotificationTemplate* notificationTemplate = FindTemplate(data.Identifier);
  if (isBlank(data.Identifier) || !notificationTemplate || !notificationTemplate->IsEnabled()) return;
  for (const auto& scheduler : _schedulers)
    if (scheduler && scheduler->Schedule(data)) return;
  _defaultScheduler.Schedule(data);
}

void NotificationsController::Cancel(std::string_view identifier) {
  // The number is derived from the identifier alone, so this works without a registered template
  // and also for notifications of an earlier run.
  phone<LocalNotifications>().cancel(GetNotificationId(identifier));
}
void NotificationsController::CancelAll() {
  phone<LocalNotifications>().cancelAllScheduled();
  phone<LocalNotifications>().cancelAllDisplayed();
}
Text NotificationsController::GetDataFromLastRespondedNotification() {
  return phone<LocalNotifications>().lastOpenedData();
}

// The schedulers are emptied as well as the phone; otherwise they could offer the old
// notifications again at the next pause.
void NotificationsController::OnUnpause() {
  for (const auto& scheduler : _schedulers)
    if (scheduler) Attempt([&] { scheduler->Clear(); });
  _defaultScheduler.Clear();
  CancelAll();
}

void NotificationsController::OnQuit() {
  if (_settings && _settings->ScheduleAllOnApplicationQuit()) ScheduleAllNotifications();
}

void NotificationsController::ScheduleAllNotifications() {
  if (!_settings) return;
  for (const auto& source : _singleNotificationSources)
    Attempt([&] {
      // A source without a result has nothing to announce at present.
      if (const auto data = source->GetNotificationData()) Schedule(*data);
    });
  for (const auto& source : _multiNotificationSources)
    Attempt([&] {
      // The inner Attempt keeps one bad item from costing the rest of its source; the outer one
      // covers a source that fails to deliver its list.
      for (const NotificationData& data : source->GetNotificationsData()) Attempt([&] { Schedule(data); });
    });
  // One list goes through all schedulers before anything is posted, so posting starts only when
  // the choice is complete.
  std::vector<NotificationData> chosen;
  for (const auto& scheduler : _schedulers)
    if (scheduler) Attempt([&] { scheduler->GetNotifications(chosen); });
  _defaultScheduler.GetNotifications(chosen);
  for (const NotificationData& data : chosen) Attempt([&] { Post(data); });
}

void NotificationsController::Post(const NotificationData& data) const {
  // Tested with the time before it is moved to the safe hours. With the default of 30 seconds, at
  // 12:00:00 a notification for 12:00:20 is dropped and one for 12:00:30 is kept.
  if (data.FireTime < Clock::localNow() + _settings->GetMinRemainingTime()) return;
  // Looked up again, because the template may have been unregistered since Schedule() accepted the
  // data.
  const NotificationTemplate* notificationTemplate = FindTemplate(data.Identifier);
  if (!notificationTemplate) return;
  Notification notification = notificationTemplate->Create(data, *_localizationProvider);
  notification.fireTime = MoveToSafeTime(notification.fireTime);
  phone<LocalNotifications>().schedule(GetNotificationId(notification.identifier), notification);
}

// With safe hours from 9:00 to 21:00, 7:30 becomes 9:00 of the same day and 22:15 becomes 9:00 of
// the next day. Exactly 21:00 stays, as both limits belong to the safe time.
DateTime NotificationsController::MoveToSafeTime(DateTime fireTime) const {
  const Duration begin = _settings->GetSafeTimeBegin();
  if (fireTime.timeOfDay() < begin) return fireTime.date() + begin;
  if (fireTime.timeOfDay() > _settings->GetSafeTimeEnd()) return fireTime.date().addDays(1) + begin;
  return fireTime;
}

const NotificationTemplate* NotificationsController::FindTemplate(const std::string& identifier) const {
  const auto* found = _templates.find(identifier);
  return found ? found->get() : nullptr;
}

}  // namespace Aldoran::Notifications
