#pragma once
#include "Data/Models/Leaderboards.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Popups/PopupData.h"
#include "GameData/Rewards.h"
#include "State/Mission/MissionRun.h"
#include "State/Mission/ResultsStateBase.h"

namespace DataModels {
struct TessarinEvent;
}

namespace Tessarin {

class GenericRewardsView;
struct LeagueIncreasePopupData;

// Shows the results of a mission, and then leads back to the world map, or without an account to the login. Meanwhile the
// mission's room is unloaded, and its end is reported; the player can go on once the report has ended.
class MissionCompletedState final : public ResultsStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;
  Transition GetTransition() override;

 private:
  MissionHelper& GetMission() const { return *GetParameters<MissionRun>().MissionHelper; }
  bool IsAbandoned() const;
  bool IsSuccessful() const;

  void TellTutorial() const;
  void ShowEndMissionView();
  void HideMissionViews() const;

  // A boss fight of a live event counts for a leaderboard. When the player rises to a higher league, he is told so.
  void TrackLeague();
  void HandleEndMissionRequestDone();
  // Null when he hasn't risen.
  std::shared_ptr<LeagueIncreasePopupData> CreateLeagueIncreasePopupData() const;

  void HandleEndMissionViewClosed();
  void HandlePopupClosed(const std::shared_ptr<PopupData>& popupData);
  void HandleOpenGeneriqueRewards(const List<Reward>& rewards);
  void HandleUnfreezeRewards(const List<Reward>& displayedRewards, const List<Reward>& allRewards);
  List<Reward> GetRewardsForWorldMap() const;

  Ref<GenericRewardsView> _genericRewardsView;
  bool _isEndMissionViewClosed = false;
  bool _isAnonymousOnEnter = false;

  const TessarinEvent* _currentEvent = nullptr;
  std::shared_ptr<const LeaderboardsController::Scores> _currentLeaderboardScores;
  std::optional<LeaderboardScore> _previousPlayerScore;
  std::optional<Task<>> _getLeaderboardScoresTask;
  std::shared_ptr<LeagueIncreasePopupData> _leagueIncreasePopup;  // Null unless the player has risen.
};

}  // namespace Tessarin
