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

// Shows the results of a mission. Then it leads back to the world map, or to the login when there is no
// account. Meanwhile the mission's room is unloaded and its end is reported. The player can continue when the
// report has ended.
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

  // A boss fight of a live event counts for a leaderboard. When the player reaches a higher league, he gets a
  // popup.
  void TrackLeague();
  void HandleEndMissionRequestDone();
  void TellWhatDoesNotCount();
  // Returns null when he hasn't reached a higher league.
  std::shared_ptr<LeagueIncreasePopupData> CreateLeagueIncreasePopupData() const;

  void HandleEndMissionViewClosed();
  void HandlePopupClosed(const std::shared_ptr<PopupData>& popupData);
  void HandleOpenGeneriqueRewards(const List<Reward>& rewards);
  void HandleUnfreezeRewards(const List<Reward>& displayedRewards, const List<Reward>& allRewards);

  Ref<GenericRewardsView> _genericRewardsView;
  bool _isEndMissionViewClosed = false;
  bool _isAnonymousOnEnter = false;

  const TessarinEvent* _currentEvent = nullptr;
  std::shared_ptr<const LeaderboardsController::Scores> _currentLeaderboardScores;
  std::optional<LeaderboardScore> _previousPlayerScore;
  std::optional<Task<>> _getLeaderboardScoresTask;
  // Null unless the player has reached a higher league.
  std::shared_ptr<LeagueIncreasePopupData> _leagueIncreasePopup;
};

}  // namespace Tessarin
