/*
 * Switches between the contents and the chances of crates, with a tab for each crate. FillRewards
 * picks out the crates and UpdateTabs builds their tabs. ShowContents changes the mode and
 * HandleTabClicked the crate, and both lead to ShowCurrentCrate, which fills one detail widget and
 * clears the other. _currentTab and _showsOdds hold the selection between these calls.
 * InitializeWidget has to run before FillRewards.
 */
#include "View/Rewards/RewardAndOddsDetailWidget.h"

#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Rewards/OddsDetailWidget.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/ScrollView.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::OddsTabWidget, engine::Component, Tessarin::OddsTabWidgetFields>;
template struct reflect::Class<Tessarin::RewardAndOddsDetailWidget, engine::Component,
                               Tessarin::RewardAndOddsDetailWidgetFields>;

namespace Tessarin {

void OddsTabWidget::IsSelected(bool value) {
  // The higher order draws the selected tab over its neighbours where they overlap.
  constexpr int selectedSortingOrder = 2, deselectedSortingOrder = 1;
  _selectedOverlay->setActive(value);
  _canvas->setSortingOrder(value ? selectedSortingOrder : deselectedSortingOrder);
}

void RewardAndOddsDetailWidget::InitializeWidget(const RewardWidgetServices& services) {
  _services = services;
  _rewardDetailWidget->InitializeWidget(services);
  _oddsDetailWidget->InitializeWidget(services);
}

void RewardAndOddsDetailWidget::onEnabled() {
  _infosButton->onClicked.add(this, [this] { ShowContents(true); });
  _backButton->onClicked.add(this, [this] { ShowContents(false); });
}

void RewardAndOddsDetailWidget::onDisabled() {
  // Undoes onEnabled, so that enabling the widget again doesn't leave two handlers on a button. It
  // drops the listeners of others on these buttons too.
  _infosButton->removeAllListeners();
  _backButton->removeAllListeners();
}

void RewardAndOddsDetailWidget::FillRewards(const List<Reward>& rewards, bool withoutTabs) {
  // With withoutTabs this stays empty even if the rewards include crates, which leads to the
  // single page below.
  _crates.clear();
  for (const Reward& reward : rewards)
    if (!withoutTabs && (reward.type == Constants::RewardTypes::kCollection ||
                         reward.type == Constants::RewardTypes::kLootTable))
      _crates.push_back(reward);
  UpdateTabs(static_cast<int>(_crates.size()));
  // Has to follow UpdateTabs, because the current tab's number is an index into the new _crates.
  ShowContents(false);
  // Without crates there is no current tab, so ShowContents has filled nothing and the whole list
  // is filled in here.
  if (_crates.empty()) _rewardDetailWidget->FillRewards(rewards);
}

void RewardAndOddsDetailWidget::UpdateTabs(int count) {
  for (const Ref<OddsTabWidget>& tab : std::exchange(_tabs, {})) {
    // Once the handler is gone, changes to a pooled toggle no longer reach HandleTabClicked.
    tab->GetToggle().onValueChanged.remove(this);
    tab->GetToggle().setGroup(nullptr);
    _poolTabWidget->ReturnToPool(tab->object());
  }
  _currentTab = nullptr;
  // Counting down also makes crate 0 the current one at the end: for 3 crates the numbers run 2,
  // 1, 0, and _currentTab keeps the last. That matches the tab that is switched on below.
  for (int number = count - 1; number >= 0; --number) {  // The first crate has the last tab.
    auto& tab =
        _poolTabWidget->SpawnFromPool<OddsTabWidget>(&_tabsContainer->object(), true, Vec3{}, Vec3{1, 1, 1});
    tab.TabNumber = number;
    tab.SetText(_services.localizationProvider->GetText("Offer_Gacha_Info_CrateOdds", {number + 1}));
    // Set silently and before the handler is added, so that building the tabs doesn't load a
    // crate. ShowContents does that once afterwards.
    tab.GetToggle().setOnSilently(number == 0);
    tab.GetToggle().setGroup(_tabsContainer->object().find<ToggleGroup>());
    tab.GetToggle().onValueChanged.add(this, [this, &tab](bool isOn) { HandleTabClicked(isOn, tab); });
    tab.IsSelected(number == 0);
    _tabs.emplace_back(&tab);
    _currentTab = &tab;
  }
  Layout::rebuild(_tabsContainer->object());  // Which gives it its width.
  _scroll->setHorizontal(_tabsContainer->sizeDelta().x > 0);
}

void RewardAndOddsDetailWidget::HandleTabClicked(bool isSelected, OddsTabWidget& tab) {
  tab.IsSelected(isSelected);
  // A tab that is switched off only changes its look. The one switched on loads its crate.
  if (!isSelected) return;
  _currentTab = &tab;
  ShowCurrentCrate();
}

void RewardAndOddsDetailWidget::ShowContents(bool showsOdds) {
  _showsOdds = showsOdds;
  _rewardDetailWidget->object().setActive(!showsOdds);
  _infosButton->object().setActive(!showsOdds && !_crates.empty());
  _oddsDetailWidget->object().setActive(showsOdds);
  _backButton->object().setActive(showsOdds);
  ShowCurrentCrate();
}

void RewardAndOddsDetailWidget::ShowCurrentCrate() {
  // There is no tab when the rewards are listed on a single page.
  if (!_currentTab) return;
  const Reward& crate = _crates.at(_currentTab->TabNumber);
  if (_showsOdds) {
    _rewardDetailWidget->ClearChildren();
    _oddsDetailWidget->FillRewards(crate);
  } else {
    _oddsDetailWidget->ClearChildren();
    _rewardDetailWidget->FillRewards(crate);
  }
}

// Returns the contents of both detail widgets. The tabs stay until the next UpdateTabs.
void RewardAndOddsDetailWidget::OnClose() {
  _rewardDetailWidget->ClearChildren();
  _oddsDetailWidget->ClearChildren();
}

}  // namespace Tessarin
