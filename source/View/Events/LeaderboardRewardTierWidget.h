#pragma once
#include "GameData/Leaderboards.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace Tessarin {

class RewardDetailWidget;

struct LeaderboardRewardTierWidgetFields {
  Ref<Label> _tierTitle;
  Ref<RewardDetailWidget> _oddsWidget;
  Ref<SceneObject> _ownerOverlay;  // Marks the player's own tier; may be null.
};

// The reward for a range of ranks.
class LeaderboardRewardTierWidget final : public Component, LeaderboardRewardTierWidgetFields {
 public:
  // Shows the tier with that index. An invalid index changes nothing.
  void Setup(const List<DataModels::LeaderboardRewardCriteria>& tiers, int index,
             const RewardWidgetServices& services, bool isOverlayActive);
};

struct LeaderboardRewardTierPoolingScrollHandlerFields {
  Ref<CanvasGroup> _canvasGroup;
};

// The reward tiers of a leaderboard. Its owner fills the rows when they are shown.
class LeaderboardRewardTierPoolingScrollHandler final
    : public PoolingScrollHandler<LeaderboardRewardTierWidget>,
      LeaderboardRewardTierPoolingScrollHandlerFields {
 public:
  // Passes the item and its index.
  Event<LeaderboardRewardTierWidget&, int> OnShowLeaderboardRewardTierWidget,
      OnHideLeaderboardRewardTierWidget;

  void FillScroll(int count) { SetCount(count); }
  void SetInteractive(bool isInteractable);

 protected:
  void UpdateShownItem(LeaderboardRewardTierWidget& item, int index) override {
    OnShowLeaderboardRewardTierWidget(item, index);
  }
  void UpdateHiddenItem(LeaderboardRewardTierWidget& item, int index) override {
    OnHideLeaderboardRewardTierWidget(item, index);
  }
};

}  // namespace Tessarin
