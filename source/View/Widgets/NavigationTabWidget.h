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

// One tab of a bar. Each Setup() needs a Teardown() before the next one.
class NavigationTabWidget final : public Component, NavigationTabWidgetFields {
 public:
  struct Tab {
    int Index = 0;
    bool IsSelected = false;
    bool IsLast = false;  // Others have a separator behind them.
    bool ShowNotifier = false;
    Text LocalizedText;  // Absent, like the icon: the one of the template.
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
