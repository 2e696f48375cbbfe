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

// The tab of one crate.
class OddsTabWidget final : public Component, OddsTabWidgetFields {
 public:
  int TabNumber = 0;  // The number of its crate, from 0.

  Toggle& GetToggle() const { return *_toggle; }
  void SetText(Text text) { _text->setText(std::move(text)); }
  void IsSelected(bool value);
};

struct RewardAndOddsDetailWidgetFields {
  Ref<Button> _infosButton, _backButton;
  Ref<RewardDetailWidget> _rewardDetailWidget;
  Ref<OddsDetailWidget> _oddsDetailWidget;
  Ref<Rectangle> _tabsContainer;  // Its object has the ToggleGroup of the tabs.
  Ref<GameObjectPoolerComponent> _poolTabWidget;
  Ref<ScrollView> _scroll;  // Scrolls the tabs.
};

// What is in an offer. Each of its crates has a tab; one button leads from its possible contents to their chances, and
// another one back.
class RewardAndOddsDetailWidget final : public Component, RewardAndOddsDetailWidgetFields {
 public:
  void InitializeWidget(const RewardWidgetServices& services);
  // Without tabs it shows what the rewards can give together, also when there are crates among them.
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
