/*
 * Formats a whole number through the localization provider, so Initialize must run before
 * SetValue, and keeps it for GetValue.
 */
#include "View/Widgets/IntValueWidget.h"

#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::IntValueWidget, engine::Component, Tessarin::IntValueWidgetFields>;

namespace Tessarin {

void IntValueWidget::SetValue(int value) {
  _value = value;
  _valueText->setText(_localizationProvider->GetText("int_number", {value}));
}

}  // namespace Tessarin
