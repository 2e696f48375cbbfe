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

// What a range of ranks gives.
class LeaderboardRewardTierWidget final : public Component, LeaderboardRewardTierWidgetFields {
 public:
  // The tier with that index; one that doesn't exist changes nothing.
  void Setup(const List<DataModels::LeaderboardRewardCriteria>& tiers, int index,
             const RewardWidgetServices& services, bool isOverlayActive);
};

struct LeaderboardRewardTierPoolingScrollHandlerFields {
  Ref<CanvasGroup> _canvasGroup;
};

// The tiers of a leaderboard. Its owner binds the rows.
class LeaderboardRewardTierPoolingScrollHandler final
    : public PoolingScrollHandler<LeaderboardRewardTierWidget>,
      LeaderboardRewardTierPoolingScrollHandlerFields {
 public:
  Event<LeaderboardRewardTierWidget&, int> OnShowLeaderboardRewardTierWidget,
      OnHideLeaderboardRewardTierWidget;  // With the index.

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
