#pragma once
#include "GameData/Rewards.h"
#include "View/Rewards/RewardWidgetServices.h"

namespace engine {
class ScrollView;
}

namespace Tessarin {

class GameObjectPoolerComponent;
class OddsDropWidget;

struct RewardDetailWidgetFields {
  Ref<GameObjectPoolerComponent> _poolItemAmountWidget;
  Ref<SceneObject> _rewardDropContainer;  // The parent of the group of items.
  Ref<GameObjectPoolerComponent> _poolOddsDropWidget;
  Ref<ScrollView> _scrollRect;
  bool _shouldHighlightVIPRewards = false;
};

// Lists every item that the given rewards may contain once. The list can't be scrolled while a tooltip is
// open.
class RewardDetailWidget final : public Component, RewardDetailWidgetFields {
 public:
  void InitializeWidget(const RewardWidgetServices& services);
  // The sources are those of the perks that turn rewards into VIP rewards.
  void FillRewards(const List<Reward>& rewards, const List<Text>& vipPerkSources = {});
  // Shows the contents of this crate, or nothing if the player can't get it.
  void FillRewards(const DataModels::Reward& crate);
  void ClearChildren();

 private:
  void ShowPossibleItems(const List<Reward>& rewards, const List<Text>& vipPerkSources);
  void HandleTooltipToggled(bool isActive);

  RewardWidgetServices _services;
  Ref<OddsDropWidget> _drop;
  // The directions in which the list could be scrolled when it was first initialised.
  bool _scrollsHorizontally = false, _scrollsVertically = false;
};

}  // namespace Tessarin
