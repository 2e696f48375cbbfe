/*
 * Fills one button of the list of pages with its text, icon and colours, and reports clicks with
 * the index of its page. The widgets are pooled, so Setup can run again on the same widget for
 * another page.
 */
#include "View/Settings/SettingsTabSelectionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SettingsTabSelectionWidget, engine::Component,
                               Tessarin::SettingsTabSelectionWidgetFields>;
template struct reflect::Class<Tessarin::SettingsTabPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

void SettingsTabSelectionWidget::Setup(const ILocalizationProvider& localizationProvider,
                                       const SpritesContainer& spritesContainer, const Text& tabId, int index,
                                       bool selected, bool last) {
  // A reused widget must not keep its old subscription. The handler reads _tabIndex at the click,
  // so it passes the latest index.
  _tabButton->onClicked.remove(this);
  _tabButton->onClicked.add(this, [this] { OnTabButtonClicked(_tabIndex); });
  _tabIndex = index;
  // The id "options" gives the text "settings_options_title" and the icon
  // "UI_Icon_SettingsTab_options".
  _tabText->setText(localizationProvider.GetText(format("settings_{0}_title", tabId)));
  _tabIcon->setSprite(spritesContainer.GetSprite(format("UI_Icon_SettingsTab_{0}", tabId)));
  _tabText->setColor(selected ? _highlightedColor : _defaultColor);
  _tabIcon->setColor(selected ? _highlightedColor : _defaultColor);
  _selectedOverlay->setActive(selected);
  _separatorObject->setActive(!last);
}

void SettingsTabSelectionWidget::Teardown() { _tabButton->onClicked.remove(this); }

}  // namespace Tessarin
