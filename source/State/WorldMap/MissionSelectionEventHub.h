#pragma once
#include "Data/Player/LeaderboardsController.h"
#include "GameData/Rewards.h"
#include "engine/tasks/Task.h"

namespace DataModels {
struct EventShopButton;
struct Leaderboard;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class AchievementProgress;
class ChapterSetupController;
class EventView;
class MissionSelectionState;
class SpriteAtlasController;
class WorldMapController;
class WorldMapState;
struct PopupData;
struct SessionServices;

// The live events, as a part of the MissionSelectionState. While the player looks at one, the map shows its missions, and
// the EventView replaces the usual screen.
class MissionSelectionEventHub {
 public:
  using TessarinEvent = DataModels::TessarinEvent;

  explicit MissionSelectionEventHub(MissionSelectionState& state) : _state(state) {}

  // Null opens the most urgent one.
  void OpenEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId);
  void CloseEventHub(bool shouldAnimate);
  void ShowEvent(const TessarinEvent* event, const Text& focusedMissionId);  // Whether or not one is open.
  void GoToEvent(const TessarinEvent& event, bool showAchievements);         // Says so when it isn't on now.
  void OpenEventTab(std::string_view name);  // Does nothing for an unknown name.
  const Text& GetOpenTab() const { return _openEventTab; }
  bool HasLeaderboard() const;

  // Only the screen, for a map that shows the event already.
  void OpenEventHubView(const TessarinEvent* event);
  void CloseEventHubView();
  void RefreshEvents();
  void FetchScoresWhereTheListRests();  // Call it in every frame.

 private:
  std::shared_ptr<MissionSelectionState> GetState() const;  // For tasks, which keep it alive.
  const SessionServices& GetServices() const;
  WorldMapState& GetWorldMapState() const;
  ChapterSetupController& GetChapters() const;
  WorldMapController& GetWorldMap() const;

  void ListenToEventHub();
  void SetCurrentEvent(const TessarinEvent* event);
  void SelectEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId = {});
  void LookUpOffers();
  void HandleEventShopRequested(const DataModels::EventShopButton& button);

  void HandleClaimAchievementRequested(const std::shared_ptr<AchievementProgress>& progress);
  void HandleClaimAllAchievementsRequested(const Text& eventId);
  static Task<> ShowClaimAsync(std::shared_ptr<MissionSelectionState> state, Task<List<Reward>> claim);

  const LeaderboardScore* FindOwnScore() const;
  const DataModels::Leaderboard* FindLeaderboard() const;
  void FetchScores(LeaderboardQuery query);
  bool IsFetchingScores() const;
  void TryUpdateLeaderboardScores();
  void TryUpdateLeagueLeaderboardScores();
  void FetchScoresAround(const std::set<std::int32_t>& ranks, std::optional<std::int32_t> leagueIndex);
  void ShowRewardTiers();
  void ShowLeagues();
  static Task<> LoadLeagueAtlasAsync(std::shared_ptr<SpriteAtlasController> atlases);
  static Task<> GoToLeagueAsync(std::shared_ptr<MissionSelectionState> state,
                                std::shared_ptr<PopupData> popup, std::int32_t leagueIndex);

  MissionSelectionState& _state;                 // Also owns all that is subscribed here.
  Ref<EventView> _eventHubView;                  // Set while the view is open.
  const TessarinEvent* _currentEvent = nullptr;  // The event that the view shows.
  Text _openEventTab;
  std::optional<Task<>> _getLeaderboardScoresTask;
  // The start rank and the league of that task.
  std::pair<std::optional<std::int32_t>, std::optional<std::int32_t>> _fetchedPlace;
  // The scores to which the player has scrolled while others were being loaded.
  std::optional<LeaderboardQuery> _nextScores;
};

}  // namespace Tessarin
