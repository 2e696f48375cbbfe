#pragma once
#include "View/Events/RankingTab.h"

namespace engine {
class Label;
}

namespace Tessarin {

class LeaderboardRewardTierWidget;

struct EventLeaderboardTabFields {
  // The reward of the player's rank, or the best reward while that rank gives none. The label says which of
  // them it is.
  Ref<LeaderboardRewardTierWidget> _currentRewardTierWidget;
  Ref<Label> _whoseRewardText;
  Ref<Button> _openLeaderboardRewardTiersPopupButton;
};

// The leaderboard of a live event without leagues.
class EventLeaderboardTab final : public RankingTab, EventLeaderboardTabFields {
 public:
  Event<> OnLeaderboardRewardTiersPopupRequested;

 protected:
  void onCreated() override;
  void onDisabled() override;
  void Build() override;
  void ShowPlayer() override;
  std::int32_t GetRank(const LeaderboardScore& score) const override { return score.rank; }
  const LeaderboardScore* FindScoreAtRank(std::int32_t rank) const override;
  std::optional<std::int32_t> FindPlayerIndex() const override;
  std::optional<std::int32_t> FindPreviousRank() const override;
};

}  // namespace Tessarin
