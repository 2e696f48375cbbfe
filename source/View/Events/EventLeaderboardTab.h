#pragma once
#include "View/Events/RankingTab.h"

namespace engine {
class Label;
}

namespace Tessarin {

class LeaderboardRewardTierWidget;

struct EventLeaderboardTabFields {
  // What the player's rank gives, or the best there is while it gives nothing. The label says which.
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
