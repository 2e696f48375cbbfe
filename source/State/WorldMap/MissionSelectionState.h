#pragma once
#include "Data/Player/LeaderboardsController.h"
#include "GameData/Rewards.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace DataModels {
struct Chapter;
struct ChapterGroup;
struct EventShopButton;
struct Leaderboard;
struct Mission;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class AchievementProgress;
class ChapterSetupController;
class EventView;
class MissionHubNotifiers;
class SpriteAtlasController;
class WorldMapCenterView;
class WorldMapController;
struct PopupData;

// The map, on which the player chooses a mission, another chapter or a menu. His choice becomes the game's
// target, to which the IdleState around this state leads. During a live event, the screen of the events
// replaces the usual one, and the map shows the event's missions.
class MissionSelectionState final : public TessarinStateBase,
                                    public IBackableState,
                                    public Aldoran::Application::Lifecycle::IUnpauseListener {
 public:
  struct Parameters {
    // True when the player has just come to the world map, and not from one of its menus.
    bool IsInitialAnimation = false;
  };

  StateContext GetBackStateData() const override { return {ContextType::MissionSelection, _openEventTab}; }
  void OnUnpause() override;

  // Whether the map has opened and the player can use it.
  bool IsOpeningComplete() const { return _isOpeningComplete; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;

 private:
  using Chapter = DataModels::Chapter;
  using ChapterGroup = DataModels::ChapterGroup;
  using Mission = DataModels::Mission;
  using TessarinEvent = DataModels::TessarinEvent;

  WorldMapController& GetWorldMap() const;
  ChapterSetupController& GetChapters() const;
  void GoTo(ContextType target, Text focus = {});

  void ShowPresentSelection();
  bool IsUnlockDinoPopupShown() const;
  void OpenOnceNothingCoversTheMap();
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  Task<> OpenAsync();
  void HandleNodeAnimationCompleted();
  void OpenNextByItself();
  bool TryOpenSale();
  void HandleSaleClosed(const std::shared_ptr<PopupData>& data);

  void OpenCenterView();
  void ListenToCenterView();
  void CloseCenterView();
  void SetupEvents();
  void SetupOffers();

  void HandleMissionSelected(const Mission& mission);
  void HandleChapterClicked(const ChapterGroup& group, const Chapter& chapter);
  void HandleChapterAnimationCompleted(const Chapter& currentChapter);

  void HandleGoToUpdated();
  void GoToChapter(const ChapterGroup& group, const Chapter& chapter, const Text& missionId);

  bool HandleBackRequested();
  Task<> AskToLeaveGameAsync();

  // MissionSelectionEventHub.cpp: the live events.
  // Null opens the most urgent one.
  void OpenEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId);
  void OpenEventHubView(const TessarinEvent* event);
  void ListenToEventHub();
  void CloseEventHubView();
  void CloseEventHub(bool shouldAnimate);
  bool HasLeaderboard() const;
  void SetCurrentEvent(const TessarinEvent* event);
  void SelectEvent(const TessarinEvent* targetEvent, const Text& focusedMissionId = {});
  void GoToEvent(const TessarinEvent& event, bool showAchievements);
  void OpenEventTab(std::string_view name);  // Does nothing for an unknown name.
  void HandleEventShopRequested(const DataModels::EventShopButton& button);

  void HandleClaimAchievementRequested(const std::shared_ptr<AchievementProgress>& progress);
  void HandleClaimAllAchievementsRequested(const Text& eventId);
  Task<> ShowClaimAsync(Task<List<Reward>> claim);

  const LeaderboardScore* FindOwnScore() const;
  const DataModels::Leaderboard* FindLeaderboard() const;
  void FetchScores(LeaderboardQuery query);
  bool IsFetchingScores() const;
  void FetchScoresWhereTheListRests();
  void TryUpdateLeaderboardScores();
  void TryUpdateLeagueLeaderboardScores();
  void FetchScoresAround(const std::set<std::int32_t>& ranks, std::optional<std::int32_t> leagueIndex);
  void ShowRewardTiers();
  void ShowLeagues();
  static Task<> LoadLeagueAtlasAsync(std::shared_ptr<SpriteAtlasController> atlases);
  Task<> GoToLeagueAsync(std::shared_ptr<PopupData> popup, std::int32_t leagueIndex);

  Ref<WorldMapCenterView> _worldMapCenterView;
  std::shared_ptr<MissionHubNotifiers> _notifiers;
  Ref<EventView> _eventHubView;                  // Set while the view is open.
  const TessarinEvent* _currentEvent = nullptr;  // The event that the view shows.
  Text _openEventTab;
  std::optional<Task<>> _getLeaderboardScoresTask;
  // The start rank and the league of that task.
  std::pair<std::optional<std::int32_t>, std::optional<std::int32_t>> _fetchedPlace;
  // The scores to which the player has scrolled while others were being loaded.
  std::optional<LeaderboardQuery> _nextScores;
  Text _vipOfferId;  // Empty when the shop has none.
  bool _isInitialAnimation = false;
  bool _isOpeningComplete = false;
};

}  // namespace Tessarin
