#pragma once
#include "framework/Notifications/NotificationTemplate.h"

namespace Tessarin {

struct ToggleableNotificationTemplateFields {
  bool _isToggleable = true;
  Text _localizationDisplayName;
};

// A kind of notification that players may switch off.
class ToggleableNotificationTemplate : public Aldoran::Notifications::NotificationTemplate,
                                       ToggleableNotificationTemplateFields {
 public:
  bool IsToggleable() const { return _isToggleable; }
  // What the settings call it: the texts are at this key with "_title" and "_desc" behind it.
  const Text& GetLocalizationDisplayName() const { return _localizationDisplayName; }
};

}  // namespace Tessarin
