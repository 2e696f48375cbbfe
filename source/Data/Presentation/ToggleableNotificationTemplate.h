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
  // The beginning of the text keys for the settings screen. They end with "_title" and "_desc".
  const Text& GetLocalizationDisplayName() const { return _localizationDisplayName; }
};

}  // namespace Tessarin
