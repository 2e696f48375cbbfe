#pragma once
#include "engine/assets/Asset.h"
#include "engine/services/LocalNotifications.h"
#include "framework/Notifications/NotificationData.h"

namespace Aldoran::Notifications {

struct NotificationTemplateFields {
  bool _isEnabled = true;
  Text _identifier;
  Text _title;  // This and the next member are keys of localised texts.
  Text _body;

  // Android
  Text _channelId;
  Text _smallIconId;
  Text _largeIconId;
  NotificationStyle _notificationStyle = NotificationStyle::None;
  std::optional<Color> _color;
  bool _shouldAutoCancel = false;

  // iPhone
  Text _subtitle;  // The key of a localised text.
  Text _categoryIdentifier;
  Text _threadIdentifier;
  bool _showInForeground = false;
  PresentationOptions _foregroundPresentationOptions = PresentationOptions::SoundAndAlert;
};

// The texts and the look of one kind of notification.
class NotificationTemplate : public Asset, NotificationTemplateFields {
 public:
  virtual bool IsEnabled() const { return _isEnabled; }
  virtual const Text& GetIdentifier() const { return _identifier; }

  // Throws FormatError when a text has places for which the data has no values.
  virtual Notification Create(const NotificationData& data, const ILocalizationProvider& texts) const;
};

}  // namespace Aldoran::Notifications
