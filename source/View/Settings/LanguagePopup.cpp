/*
 * Implements one row per language and the list that hosts the rows. A row keeps its culture, shows
 * that culture's nice name and passes itself to OnLanguageSelected when clicked. It doesn't mark
 * itself on a click, so the listener has to call Select() and Deselect(). The popup shows and
 * hides itself and reports its closing.
 */
#include "View/Settings/LanguagePopup.h"

#include "Utilities/Assets/ValidationUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::LanguageWidget, engine::Component, Tessarin::LanguageWidgetFields>;
template struct reflect::Class<Tessarin::LanguagePopup, engine::Component, Tessarin::LanguagePopupFields>;

namespace Tessarin {

using namespace ValidationUtils;

void LanguageWidget::Initialize(Culture culture, bool isSelected) {
  _culture = std::move(culture);
  _languageText->setText(_culture.GetNiceName());
  _selected->setActive(isSelected);
  // Removing first keeps one subscription when a row is initialized again; otherwise one click
  // would raise the event twice.
  _selectButton->onClicked.remove(this);
  _selectButton->onClicked.add(this, [this] { OnLanguageSelected(*this); });
}

void LanguageWidget::Select() { _selected->setActive(true); }
void LanguageWidget::Deselect() { _selected->setActive(false); }

void LanguageWidget::validate() {
  if (!ValidateObjectFields(MarkedField{_selectButton, {FieldMarker::NotNull}},
                            MarkedField{_selected, {FieldMarker::NotNull}},
                            MarkedField{_languageText, {FieldMarker::NotNull}}))
    logError("The language \"" + object().name() + "\" lacks a part", this);
}

void LanguagePopup::onCreated() { _backButton->onClicked.add(this, &LanguagePopup::BackRequested); }

void LanguagePopup::Show() { object().setActive(true); }

void LanguagePopup::BackRequested() {
  // Hidden before the event, so listeners already find the popup closed.
  object().setActive(false);
  OnLanguagePopupClosed();
}

void LanguagePopup::validate() {
  if (!ValidateObjectFields(MarkedField{_languageWidgetParent, {FieldMarker::NotNull}},
                            MarkedField{_languageWidgetTemplate, {FieldMarker::NotNull}},
                            MarkedField{_backButton, {FieldMarker::NotNull}}))
    logError("The language popup \"" + object().name() + "\" lacks a part", this);
}

}  // namespace Tessarin
