/*
 * Puts the tabs of the settings pages into a scrolling list. The list knows nothing of the pages:
 * as an item is shown or hidden, it hands the item and its index on through an event, so what a
 * tab displays is up to whoever listens. A tab in turn reports a press by its page's index, which
 * lets the owner tell the pages apart without knowing the tabs.
 */
#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/maths/Color.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;

struct SettingsTabSelectionWidgetFields {
  Ref<Button> _tabButton;
  Ref<Label> _tabText;
  Ref<Picture> _tabIcon;
  Ref<SceneObject> _separatorObject;
  Ref<SceneObject> _selectedOverlay;
  Color _defaultColor = Color::white, _highlightedColor = Color::white;  // Colours of text and icon.
};

// The button of a settings page.
class SettingsTabSelectionWidget final : public Component, SettingsTabSelectionWidgetFields {
 public:
  Event<int> OnTabButtonClicked;  // Passes the page's index.

  void Setup(const ILocalizationProvider& localizationProvider, const SpritesContainer& spritesContainer,
             const Text& tabId, int index, bool selected, bool last);
  void Teardown();

 private:
  int _tabIndex = 0;
};

class SettingsTabPoolingScrollHandler final : public PoolingScrollHandler<SettingsTabSelectionWidget> {
 public:
  // The item comes by reference together with the index it stands for at that moment, so a
  // listener can fill it in without a lookup.
  Event<SettingsTabSelectionWidget&, int> OnShowSettingsTabWidget, OnHideSettingsTabWidget;

  void FillScroll(int count) { SetCount(count); }

 protected:
  void UpdateShownItem(SettingsTabSelectionWidget& item, int index) override {
    OnShowSettingsTabWidget(item, index);
  }
  void UpdateHiddenItem(SettingsTabSelectionWidget& item, int index) override {
    OnHideSettingsTabWidget(item, index);
  }
};

}  // namespace Tessarin
