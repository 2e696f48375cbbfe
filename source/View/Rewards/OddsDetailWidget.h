#pragma once
#include "GameData/Rewards.h"
#include "View/Rewards/RewardWidgetServices.h"

namespace engine {
class ScrollView;
}

namespace Tessarin {

class GameObjectPoolerComponent;
class OddsDropWidget;

struct OddsDetailWidgetFields {
  Ref<GameObjectPoolerComponent> _poolOddsDropWidget;
  Ref<SceneObject> _oddsDropContent;  // The parent of the drops.
  Ref<GameObjectPoolerComponent> _poolItemAmountOddsWidget;
  Ref<ScrollView> _scrollRect;
};

// The chances of a crate: its drops, with the chance of each item.
class OddsDetailWidget final : public Component, OddsDetailWidgetFields {
 public:
  void InitializeWidget(const RewardWidgetServices& services) { _services = services; }
  // Does nothing if the player doesn't meet the crate's requirements, or if the crate's contents are unknown.
  void FillRewards(const DataModels::Reward& crate);
  void ClearChildren();

 private:
  RewardWidgetServices _services;
  std::vector<Ref<OddsDropWidget>> _oddsDropWidgets;
};

}  // namespace Tessarin
