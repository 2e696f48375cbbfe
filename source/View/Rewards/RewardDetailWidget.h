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
  Ref<SceneObject> _rewardDropContainer;  // The parent of the block of items.
  Ref<GameObjectPoolerComponent> _poolOddsDropWidget;
  Ref<ScrollView> _scrollRect;
  bool _shouldHighlightVIPRewards = false;
};

// Everything that rewards can give, each item once. While a tooltip is open the list doesn't scroll.
class RewardDetailWidget final : public Component, RewardDetailWidgetFields {
 public:
  void InitializeWidget(const RewardWidgetServices& services);
  // The sources are those of the perks that can make a reward a VIP's.
  void FillRewards(const List<Reward>& rewards, const List<Text>& vipPerkSources = {});
  // What is in this one. Nothing if the player can't get it.
  void FillRewards(const DataModels::Reward& crate);
  void ClearChildren();

 private:
  void ShowPossibleItems(const List<Reward>& rewards, const List<Text>& vipPerkSources);
  void HandleTooltipToggled(bool isActive);

  RewardWidgetServices _services;
  Ref<OddsDropWidget> _drop;
  // The directions in which the list scrolled when it was first initialised.
  bool _scrollsHorizontally = false, _scrollsVertically = false;
};

}  // namespace Tessarin
