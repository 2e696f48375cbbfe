#pragma once
#include "Data/Player/LeaderboardsController.h"
#include "View/Rewards/RewardWidgetServices.h"

namespace DataModels {
struct Leaderboard;
}

namespace engine {
class Button;
}

namespace Tessarin {

class LeaderboardRankPoolingScrollHandler;
class LeaderboardRankWidget;
struct LeagueDatabase;

struct RankingTabFields {
  // One of the two shows.
  Ref<SceneObject> _notRankedContainer, _leaderboardScrollContainer;
  Ref<LeaderboardRankPoolingScrollHandler> _rankScrollHandler;
  Ref<LeaderboardRankWidget> _playerRankWidget;  // The player's own row, outside the list.
  Ref<Button> _scrollToPlayerScoreButton, _scrollToTopButton;
};

// Base of the tabs that show a leaderboard. The list has a row for every rank, but only the scores that have been
// received so far; an empty row asks the owner for more. When the player has risen since he was last here, he sees his
// row move up from its old place.
class RankingTab : public Component, RankingTabFields {
 public:
  Event<> OnRankScrollValueUpdated;
  Event<> OnEmptyWidgetShowned;

  struct Services {
    RewardWidgetServices Rewards;
    Ref<LeaderboardsController> Leaderboards;
    Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
  };
  // From here to Teardown() the tab follows the scores that come in.
  void Setup(const DataModels::Leaderboard& leaderboard, Text userId, const Services& services);
  virtual void Teardown();
  void Open();  // Call it once the player sees the tab.

  const std::set<std::int32_t>& GetDisplayedRanks() const { return _displayedRanks; }

 protected:
  void onCreated() override { Listen(); }
  void onEnabled() override { ShowPlayer(); }
  void onDisabled() override { _isOpened = false; }

  virtual void Build() = 0;       // Called for the first scores and all later ones.
  virtual void ShowPlayer() = 0;  // Called whenever the tab appears.

  // Their place in the list, which begins at 1.
  virtual std::int32_t GetRank(const LeaderboardScore& score) const = 0;
  virtual const LeaderboardScore* FindScoreAtRank(std::int32_t rank) const = 0;
  virtual std::optional<std::int32_t> FindPlayerIndex() const = 0;   // The index to scroll to.
  virtual std::optional<std::int32_t> FindPreviousRank() const = 0;  // Empty unless he has risen.

  void ShowList(bool isShown);
  // The rows keep their place unless there are none yet.
  void FillList(int count);
  void ClearList();
  void ShowPlayerRow(const LeaderboardScore* own, bool isVisible = true);

  void ScrollToPlayer(bool isTweened);
  bool TryPrepareMove();
  void FinishMove();
  virtual void StorePlayerRank() const;
  int ReadStored(std::string_view key) const;  // -1 before the first visit.
  void Store(std::string_view key, std::int32_t value) const;

  const DataModels::Leaderboard* GetLeaderboard() const { return _leaderboardDefinition; }
  const LeaderboardsController::Scores* GetScores() const { return _currentLeaderboardScores.get(); }
  const LeaderboardScore* FindOwnScore() const;
  const Services& GetServices() const { return _services; }

 private:
  void Listen();
  void HandleScoresUpdated();
  void HandleShowRank(LeaderboardRankWidget& row, int index);

  Services _services;
  Text _userId;
  const DataModels::Leaderboard* _leaderboardDefinition =
      nullptr;  // Points into the content, which outlives the tab.
  std::shared_ptr<const LeaderboardsController::Scores> _currentLeaderboardScores;
  std::set<std::int32_t> _displayedRanks;
  bool _isListFilled = false;
  bool _isOpened = false;
};

}  // namespace Tessarin
