/*
 * Builds the finished notification that the phone receives from a template and the data of one
 * occasion. The look and the identifiers come from the template, the time and the payload from the
 * data. NotificationsController calls Create() shortly before it hands the result to the phone.
 */
#include "framework/Notifications/NotificationTemplate.h"

#include "engine/reflection/Class.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Aldoran::Notifications {

Notification NotificationTemplate::Create(const NotificationData& data,
                                          const ILocalizationProvider& texts) const {
  // Title, body and subtitle share this path. The values are already strings, so a number or date
  // among them must have been formatted before it came into the data.
  const auto fill = [&](const Text& key, const std::vector<std::string>& values) {
    return formatAll(currentCulture(), texts.GetText(key),
                     std::vector<FormatArgument>(values.begin(), values.end()));
  };
  return {.identifier = _identifier,
          .title = fill(_title, data.TitleParams),
          .body = fill(_body, data.MessageParams),
          .fireTime = data.FireTime,
          .data = data.Data,
          .channelId = _channelId,
          .smallIconId = _smallIconId,
          .largeIconId = _largeIconId,
          .style = _notificationStyle,
          .color = _color,
          .shouldAutoCancel = _shouldAutoCancel,
          .subtitle = fill(_subtitle, data.SubtitleParams),
          .categoryIdentifier = _categoryIdentifier,
          .threadIdentifier = _threadIdentifier,
          .showInForeground = _showInForeground,
          .foregroundPresentationOptions = _foregroundPresentationOptions};
}

}  // namespace Aldoran::Notifications

template struct reflect::Class<Aldoran::Notifications::NotificationTemplate, engine::Asset,
                               Aldoran::Notifications::NotificationTemplateFields>;
