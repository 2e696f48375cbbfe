#pragma once
#include "GameData/Rewards.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Toggle.h"

namespace engine {
class Button;
class Canvas;
class Rectangle;
class ScrollView;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;
class OddsDetailWidget;
class RewardDetailWidget;

struct OddsTabWidgetFields {
  Ref<engine::Toggle> _toggle;
  Ref<Canvas> _canvas;
  Ref<Label> _text;
  Ref<SceneObject> _selectedOverlay;
};

// The tab of a crate.
class OddsTabWidget final : public Component, OddsTabWidgetFields {
 public:
  int TabNumber = 0;  // The crate's number, from 0.

  Toggle& GetToggle() const { return *_toggle; }
  void SetText(Text text) { _text->setText(std::move(text)); }
  void IsSelected(bool value);
};

struct RewardAndOddsDetailWidgetFields {
  Ref<Button> _infosButton, _backButton;
  Ref<RewardDetailWidget> _rewardDetailWidget;
  Ref<OddsDetailWidget> _oddsDetailWidget;
  Ref<Rectangle> _tabsContainer;  // Its object also has the ToggleGroup of the tabs.
  Ref<GameObjectPoolerComponent> _poolTabWidget;
  Ref<ScrollView> _scroll;  // Scrolls the tabs.
};

// The contents of an offer. Each crate in it has a tab with the items that it may contain. A button switches
// to their chances, and another one back.
class RewardAndOddsDetailWidget final : public Component, RewardAndOddsDetailWidgetFields {
 public:
  void InitializeWidget(const RewardWidgetServices& services);
  // With `withoutTabs` it lists everything that the rewards may contain, including the contents of crates, on
  // one page.
  void FillRewards(const List<Reward>& rewards, bool withoutTabs = false);
  void OnClose();

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void UpdateTabs(int count);
  void HandleTabClicked(bool isSelected, OddsTabWidget& tab);
  void ShowContents(bool showsOdds);
  void ShowCurrentCrate();

  RewardWidgetServices _services;
  std::vector<Reward> _crates;
  std::vector<Ref<OddsTabWidget>> _tabs;
  Ref<OddsTabWidget> _currentTab;
  bool _showsOdds = false;
};

}  // namespace Tessarin
