#pragma once
#include "View/Widgets/Lists/AnimatedPoolingScrollHandler.h"
#include "engine/reflection/List.h"
#include "framework/Names.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace Tessarin {

struct LeaderboardScore;

struct RankContainerMapping {
  std::int32_t Rank = 0;
  Ref<SceneObject> Container;
};

struct LeaderboardRankWidgetFields {
  Ref<Label> _rankText, _playerName, _scoreText;
  Ref<SceneObject> _selfOverlay;                      // Marks the player's own row.
  Ref<SceneObject> _loadingWidget;                    // Shown while the score of this rank isn't known.
  Ref<SceneObject> _visual;                           // The parent of everything that is visible in the row.
  List<RankContainerMapping> _specialRankContainers;  // Decorations of the best ranks.
};

// The row of one player in a leaderboard.
class LeaderboardRankWidget final : public Component, public IHideable, LeaderboardRankWidgetFields {
 public:
  // Shows the rank in the whole leaderboard.
  void Setup(const LeaderboardScore& leaderboardScore, bool self, const ILocalizationProvider& texts);
  void Setup(std::int32_t rank, const Text& playerName, std::int32_t score, bool self,
             const ILocalizationProvider& texts);
  void SetEmpty(std::int32_t rank, const ILocalizationProvider& texts);
  void SetVisibility(bool isVisible) override;

 private:
  void ShowRank(std::int32_t rank, const ILocalizationProvider& texts);
};

struct LeaderboardRankPoolingScrollHandlerFields {
  Ref<CanvasGroup> _canvasGroup;
};

// The rows of a leaderboard. Its owner fills them when they are shown.
class LeaderboardRankPoolingScrollHandler final : public AnimatedPoolingScrollHandler<LeaderboardRankWidget>,
                                                  LeaderboardRankPoolingScrollHandlerFields {
 public:
  // Passes the item and its index.
  Event<LeaderboardRankWidget&, int> OnShowLeaderboardRankWidget, OnHideLeaderboardRankWidget;

  void FillScroll(int count) { SetCount(count); }
  void SetInteractive(bool isInteractable);

 protected:
  void UpdateShownItem(LeaderboardRankWidget& item, int index) override {
    OnShowLeaderboardRankWidget(item, index);
  }
  void UpdateHiddenItem(LeaderboardRankWidget& item, int index) override {
    OnHideLeaderboardRankWidget(item, index);
  }
};

}  // namespace Tessarin
