/*
 * Builds one row with a toggle for each notification template that can be toggled, and keeps its
 * state as 1 or 0 in the device's preferences. Setup copies the row template and connects each
 * copy. A toggle writes the preference, then passes its name and value through the row's event to
 * the page's OnSettingsChanged. Teardown destroys the rows, so it has to come between two calls of
 * Setup, or the rows would double.
 */
#include "View/Settings/NotificationsSettingsTab.h"

#include "Core/Notifications/NotificationUtils.h"
#include "Data/Presentation/ToggleableNotificationTemplate.h"
#include "Utilities/Assets/ValidationUtils.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Notifications/NotificationsController.h"

template struct reflect::Class<Tessarin::NotificationToggleWidget, engine::Component,
                               Tessarin::NotificationToggleWidgetFields>;
template struct reflect::Class<Tessarin::NotificationsSettingsTab, Tessarin::SettingsTab,
                               Tessarin::NotificationsSettingsTabFields>;

namespace Tessarin {

// ---- A kind of notification

void NotificationToggleWidget::Setup(Ref<ILocalizationProvider> localizationProvider,
                                     Ref<ToggleableNotificationTemplate> notificationTemplate) {
  _localizationProvider = std::move(localizationProvider);
  _template = std::move(notificationTemplate);
  _localizationProvider->OnLocalizationChanged.add(this, &NotificationToggleWidget::ShowTexts);
  ShowTexts();

  _notificationToggle->onValueChanged.add(this, &NotificationToggleWidget::HandleToggled);
  const std::string key = NotificationUtils::GetIsOnKey(_template->GetIdentifier());
  // A kind without a stored value starts as on, and the 1 is written at once, so the key exists
  // from then on.
  if (!Device::preferences().has(key)) Device::preferences().setInt(key, 1);
  // Set silently, as showing the stored state is no choice of the player and must not reach
  // HandleToggled(). Only 1 counts as on.
  _notificationToggle->setOnSilently(Device::preferences().getInt(key) == 1);
}

void NotificationToggleWidget::ShowTexts() {
  const Text& name = _template->GetLocalizationDisplayName();
  // A name "daily" gives the texts "daily_title" and "daily_desc".
  _notificationNameText->setText(_localizationProvider->GetText(name + "_title"));
  _notificationDescriptionText->setText(_localizationProvider->GetText(name + "_desc"));
}

void NotificationToggleWidget::HandleToggled(bool isOn) {
  const Text& identifier = _template->GetIdentifier();
  // Stored before the event, so a listener that reads the preference finds the new value. For the
  // identifier "Daily", switching off passes "Daily Notifications Enabled" and "False".
  Device::preferences().setInt(NotificationUtils::GetIsOnKey(identifier), isOn ? 1 : 0);
  OnNotificationToggle(format("{0} Notifications Enabled", identifier), isOn ? "True" : "False");
}

void NotificationToggleWidget::Teardown() {
  _notificationToggle->onValueChanged = {};
  // The provider is shared and can outlive the row, so it must not keep a handler of a destroyed
  // object.
  _localizationProvider->OnLocalizationChanged.remove(this);
  object().destroy();
}

void NotificationToggleWidget::validate() {
  using namespace ValidationUtils;
  if (!ValidateObjectFields(MarkedField{_notificationNameText, {FieldMarker::NotNull}},
                            MarkedField{_notificationDescriptionText, {FieldMarker::NotNull}},
                            MarkedField{_notificationToggle, {FieldMarker::NotNull}}))
    logError("The row \"" + object().name() + "\" lacks a text or its toggle", this);
}

// ---- The page

void NotificationsSettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                                     Ref<VantorGameDefinitionDataController> gameContentController,
                                     const Services& services) {
  SettingsTab::Setup(std::move(localizationProvider), std::move(gameContentController), services);
  // Without the controller the page gets no rows but is otherwise set up.
  if (!services.NotificationsController) return;
  for (const auto& each : services.NotificationsController->GetSettings()->GetTemplates()) {
    auto* toggleable = dynamic_cast<ToggleableNotificationTemplate*>(each.get());
    // The cast gives null for templates of other classes, which are skipped too.
    if (!toggleable || !toggleable->IsToggleable()) continue;
    NotificationToggleWidget& row = instantiate(*_rowTemplate, _rowTemplate->object().parent());
    row.object().setActive(true);
    row.Setup(GetLocalizationProvider(), toggleable);
    row.OnNotificationToggle.add(
        this, [this](const Text& name, const Text& value) { OnSettingsChanged(name, value); });
    _notificationToggleWidgets.emplace_back(&row);
  }
}

void NotificationsSettingsTab::Teardown() {
  SettingsTab::Teardown();
  // The exchange empties the member before the rows are destroyed, so a second Teardown() finds
  // none.
  for (const Ref<NotificationToggleWidget>& row : std::exchange(_notificationToggleWidgets, {}))
    row->Teardown();
}

}  // namespace Tessarin
