#include "View/Widgets/NavigationTabWidget.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::NavigationTabWidget, engine::Component,
                               Tessarin::NavigationTabWidgetFields>;

namespace Tessarin {

void NavigationTabWidget::Setup(const Tab& tab) {
  _tabButton->onClicked.add(this, &NavigationTabWidget::HandleTabClicked);
  _tabIndex = tab.Index;
  SetSelected(tab.IsSelected);
  _separatorObject->setActive(!tab.IsLast);
  SetNotifier(tab.ShowNotifier);
  SetEnabled(tab.IsEnabled);
  if (tab.LocalizedText) _tabText->setText(tab.LocalizedText);
  if (tab.Icon) _tabIcon->setSprite(tab.Icon);
}

void NavigationTabWidget::Teardown() {
  _tabButton->onClicked.remove(this, &NavigationTabWidget::HandleTabClicked);
}

void NavigationTabWidget::SetSelected(bool isSelected) {
  _selectedOverlay->setActive(isSelected);
  if (_isEnabled) SetColor(isSelected ? _highlightedColor : _defaultColor);
}

void NavigationTabWidget::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  _tabButton->setInteractable(isEnabled);
  SetColor(isEnabled ? _defaultColor : _disabledColor);
}

void NavigationTabWidget::SetNotifier(bool isShown) { _notifier->setActive(isShown); }

void NavigationTabWidget::SetColor(Color color) {
  _tabText->setColor(color);
  _tabIcon->setColor(color);
}

}  // namespace Tessarin
