#pragma once
#include "Data/Player/LeaderboardsController.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "framework/UI/Subscriber.h"

namespace DataModels {
struct Leaderboard;
}

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class LeaderboardRankPoolingScrollHandler;
class LeaderboardRankWidget;
struct LeagueDatabase;

struct RankingTabFields {
  // Only one of them is active.
  Ref<SceneObject> _notRankedContainer, _leaderboardScrollContainer;
  // The texts for who is not ranked, while he can still change that and afterwards.
  Ref<SceneObject> _notRankedYetText, _notRankedText;
  Ref<LeaderboardRankPoolingScrollHandler> _rankScrollHandler;
  Ref<LeaderboardRankWidget> _playerRankWidget;  // The player's own row, outside the list.
  Ref<SceneObject> _noPlaceNote;                 // Stands there while he isn't on the list; may be null.
  Ref<Label> _howToScoreText;  // May be null. Its key is that of the leaderboard, with "_points".
  Ref<Button> _scrollToPlayerScoreButton, _scrollToTopButton;
};

// Base of the tabs that show a leaderboard. The list has a row for every rank, but only the scores that have been
// received so far; an empty row asks the owner for more. When the player has risen since he was last here, he sees his
// row move up from its old place.
class RankingTab : public Component, public Aldoran::UI::Subscriber, RankingTabFields {
 public:
  Event<> OnRankScrollValueUpdated;
  Event<> OnEmptyWidgetShowned;

  struct Services {
    RewardWidgetServices Rewards;
    Ref<LeaderboardsController> Leaderboards;
    Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
  };
  // From this call until Teardown() the tab shows new scores as they arrive.
  void Setup(const DataModels::Leaderboard& leaderboard, Text userId, const Services& services);
  virtual void Teardown();
  void SetIsOver(bool isOver);  // Whether nobody can win points any more.
  void Open();                  // Call it when the tab has become visible.

  const std::set<std::int32_t>& GetDisplayedRanks() const { return _displayedRanks; }

 protected:
  void onEnabled() override { ShowPlayer(); }
  void onDisabled() override { _isOpened = false; }

  virtual void Build() = 0;       // Called for the first scores and after each change.
  virtual void ShowPlayer() = 0;  // Called whenever the tab appears.

  // Returns the rank within the list, from 1.
  virtual std::int32_t GetRank(const LeaderboardScore& score) const = 0;
  virtual const LeaderboardScore* FindScoreAtRank(std::int32_t rank) const = 0;
  virtual std::optional<std::int32_t> FindPlayerIndex() const = 0;  // The index to scroll to.
  // Nullopt unless the rank has become better.
  virtual std::optional<std::int32_t> FindPreviousRank() const = 0;

  void ShowList(bool isShown);
  // Keeps the scroll position unless the list was empty.
  void FillList(int count);
  void ClearList();
  void ShowPlayerRow(const LeaderboardScore* own, bool isVisible = true);

  void ScrollToPlayer(bool isTweened);
  bool TryPrepareMove();
  void FinishMove();
  virtual void StorePlayerRank() const;
  int ReadStored(std::string_view key) const;  // Returns -1 before the first visit.
  void Store(std::string_view key, std::int32_t value) const;

  const DataModels::Leaderboard* GetLeaderboard() const { return _leaderboardDefinition; }
  const LeaderboardsController::Scores* GetScores() const { return _currentLeaderboardScores.get(); }
  const LeaderboardScore* FindOwnScore() const;
  const Services& GetServices() const { return _services; }

 private:
  void HandleScoresUpdated();
  void HandleShowRank(LeaderboardRankWidget& row, int index);

  Services _services;
  Text _userId;
  // Points into the content, which outlives the tab.
  const DataModels::Leaderboard* _leaderboardDefinition = nullptr;
  std::shared_ptr<const LeaderboardsController::Scores> _currentLeaderboardScores;
  std::set<std::int32_t> _displayedRanks;
  bool _isListFilled = false;
  bool _isOpened = false;
};

}  // namespace Tessarin
