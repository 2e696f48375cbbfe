#pragma once
#include "View/Events/RankingTab.h"

namespace Tessarin {

class CurrentLeagueWidget;

struct EventLeagueLeaderboardTabFields {
  Ref<CurrentLeagueWidget> _currentLeagueWidget;
  Ref<Button> _openLeaguesPopupButton, _myLeagueButton, _playButton;
};

// The leaderboard of a boss event. Its players are divided into leagues. The tab shows one league at a time,
// the player's own one first, and the ranks within it.
class EventLeagueLeaderboardTab final : public RankingTab, EventLeagueLeaderboardTabFields {
 public:
  Event<> OnLeaguePopupRequested, OnPlayRequested, OnMyLeagueRequested;

  void Teardown() override;
  // The scores are loaded when the list needs them. The list is empty until the league's size is known.
  void ChangeLeague(std::int32_t leagueIndex);
  std::int32_t GetCurrentLeagueIndex() const { return _currentLeagueIndex; }
  void SetPlayButtonInteractable(bool isInteractable);

 protected:
  void onCreated() override;
  void Build() override;
  void ShowPlayer() override;
  std::int32_t GetRank(const LeaderboardScore& score) const override { return score.leagueRank; }
  const LeaderboardScore* FindScoreAtRank(std::int32_t rank) const override;
  std::optional<std::int32_t> FindPlayerIndex() const override;
  std::optional<std::int32_t> FindPreviousRank() const override;
  void StorePlayerRank() const override;

 private:
  std::optional<std::int32_t> FindSize(std::int32_t leagueIndex) const;
  void ShowLeague(const LeaderboardScore* own);

  std::int32_t _currentLeagueIndex = -1;
};

}  // namespace Tessarin
