#pragma once
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

struct NavigationTabWidgetFields {
  Ref<Button> _tabButton;
  Ref<Label> _tabText;
  Ref<Picture> _tabIcon;
  Ref<SceneObject> _separatorObject, _selectedOverlay;
  Color _defaultColor = Color::white, _highlightedColor = Color::white, _disabledColor = Color::white;
  Ref<SceneObject> _notifier;
};

// A tab of a bar. Call Teardown() before each further Setup().
class NavigationTabWidget final : public Component, NavigationTabWidgetFields {
 public:
  struct Tab {
    int Index = 0;
    bool IsSelected = false;
    bool IsLast = false;  // The last tab has no separator behind it.
    bool ShowNotifier = false;
    Text LocalizedText;  // If absent, the template's text is used; the same for the icon.
    Ref<Sprite> Icon;
    bool IsEnabled = true;
  };

  Event<int> OnTabButtonClicked;  // Passes the tab's index.

  void Setup(const Tab& tab);
  void Teardown();
  void SetSelected(bool isSelected);
  void SetEnabled(bool isEnabled);
  void SetNotifier(bool isShown);

 private:
  void SetColor(Color color);
  void HandleTabClicked() { OnTabButtonClicked(_tabIndex); }

  int _tabIndex = 0;
  bool _isEnabled = false;
};

}  // namespace Tessarin
