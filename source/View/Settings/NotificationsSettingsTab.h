#pragma once
#include "View/Settings/SettingsTab.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace Tessarin {

class ToggleableNotificationTemplate;

struct NotificationToggleWidgetFields {
  Ref<Label> _notificationNameText;
  Ref<Label> _notificationDescriptionText;
  Ref<Toggle> _notificationToggle;
};

// A switch for one kind of notification.
class NotificationToggleWidget final : public Component, NotificationToggleWidgetFields {
 public:
  Event<const Text&, const Text&> OnNotificationToggle;  // Passes the setting's name and its new value.

  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<ToggleableNotificationTemplate> notificationTemplate);
  void Teardown();  // Destroys its object.

 protected:
  void validate() override;

 private:
  void ShowTexts();
  void HandleToggled(bool isOn);

  Ref<ToggleableNotificationTemplate> _template;
  Ref<ILocalizationProvider> _localizationProvider;
};

struct NotificationsSettingsTabFields {
  Ref<NotificationToggleWidget> _rowTemplate;  // Its copies get the same parent.
};

// The page with the switches for notifications.
class NotificationsSettingsTab final : public SettingsTab, NotificationsSettingsTabFields {
 public:
  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<VantorGameDefinitionDataController> gameContentController,
             const Services& services) override;
  void Teardown() override;

 private:
  std::vector<Ref<NotificationToggleWidget>> _notificationToggleWidgets;
};

}  // namespace Tessarin
