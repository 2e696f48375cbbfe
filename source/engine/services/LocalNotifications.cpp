/*
 * Keeps notifications by id and tells waiting ones from displayed ones by comparing their time
 * with the clock. No flag is stored, so a notification becomes displayed merely as time passes,
 * and the cancelling functions and open() judge it at the moment of the call.
 */
#include "engine/services/LocalNotifications.h"

#include "engine/device/Clock.h"
#include "engine/text/Format.h"

namespace engine {

static bool isDisplayed(const Notification& notification) {
  // The exact time counts as displayed: one set for 12:00 waits at 11:59 and shows at 12:00.
  return notification.fireTime <= Clock::localNow();
}

void LocalNotifications::registerChannel(const NotificationChannel& channel) {
  auto* known = std::ranges::find(channels_, channel.id, &NotificationChannel::id);
  if (known == channels_.end()) known = &channels_.emplace_back();
  *known = channel;
}

void LocalNotifications::schedule(int id, const Notification& notification) {
  // Channels must be registered first. A refused call leaves an earlier notification with the same
  // id untouched.
  if (std::ranges::count(channels_, notification.channelId, &NotificationChannel::id) == 0) {
    logWarning(format("There is no notification channel \"{0}\" for \"{1}\"", notification.channelId,
                      notification.title));
    return;
  }
  notifications_[id] = notification;
  logInfo(format("A phone would show on {0:g}: \"{1}\"", notification.fireTime, notification.title));
}

void LocalNotifications::cancel(int id) { notifications_.erase(id); }
void LocalNotifications::cancelAllScheduled() {
  std::erase_if(notifications_, [](const auto& each) { return !isDisplayed(each.second); });
}
void LocalNotifications::cancelAllDisplayed() {
  std::erase_if(notifications_, [](const auto& each) { return isDisplayed(each.second); });
}

void LocalNotifications::open(int id) {
  const auto found = notifications_.find(id);
  if (found == notifications_.end() || !isDisplayed(found->second))
    throw ArgumentError("there is no such notification to be seen");
  // The data must be copied before the erasure below, which destroys the notification.
  lastOpenedData_ = found->second.data;
  if (found->second.shouldAutoCancel) notifications_.erase(found);
}

}  // namespace engine
