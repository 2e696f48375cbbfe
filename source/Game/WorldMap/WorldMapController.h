#pragma once
#include "Game/WorldMap/Node.h"
#include "Game/WorldMap/RepeatableNode.h"
#include "Game/WorldMap/WorldMapAnimationUtils.h"
#include "Game/WorldMap/WorldMapContainer.h"
#include "engine/reflection/Map.h"

namespace engine {
class Camera;
}
namespace DataModels {
struct Chapter;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class AssetLoaderController;
class GameDefinitions;
class WorldMapInputProcessor;
struct LastPlayedMissionData;

// The missions on the world map: it places a node for each of the chapter that is shown, and one for the daily mission,
// joins them with paths, and moves the camera when the player comes, goes or changes the chapter. One node may be
// selected, which the player has tapped, and one focused, on which the camera opens.
//
// During an event the map has another look, with nodes of its own and without the daily mission.
class WorldMapController final : public Service {
 public:
  using Mission = DataModels::Mission;
  using Chapter = DataModels::Chapter;
  using TessarinEvent = DataModels::TessarinEvent;

  struct Dependencies {
    std::shared_ptr<const GameDefinitions> gameDefinitions;
    std::shared_ptr<UserDataController> userData;
    std::shared_ptr<const ILocalizationProvider> localization;
    std::shared_ptr<SpritesContainer> sprites;
    Ref<const CharacterDatabase> characterDatabase;
    std::shared_ptr<const Aldoran::Vantor::Time::VantorTime> vantorTime;
  };
  WorldMapController(Ref<WorldMapContainer> worldMapContainer, Dependencies dependencies);
  ~WorldMapController() override;

  Event<const Mission&> OnMissionSelected;            // After the camera has gone to the mission.
  Event<const Chapter&> OnChapterAnimationCompleted;  // The player has just completed it.
  Event<const Mission&> OnGeneratedMissionExpired;    // It is time for a new one.
  Event<> OnNodeAnimationCompleted;                   // At the end of each opening.
  Event<> OnLeaderboardRequested;                     // In place of a mission, by events with leagues.

  struct Opening {
    const LastPlayedMissionData* LastPlayedMission = nullptr;  // Null when the game has just started.
    const DataModels::Chapter* Chapter = nullptr;
    const DataModels::TessarinEvent* Event = nullptr;
    bool IsInEventMode = false;
    bool HasCompletedChapter = false;
  };
  void Setup(const Opening& opening);  // Once. Touches do nothing yet.
  void Teardown();
  void EnableInput();
  void DisableInput();

  // The first one after the set-up unlocks missions, also when the player has been led elsewhere before. Each one also
  // shows what has changed while he was away.
  Task<> AnimateOpeningAsync(bool isInitialAnimation);
  bool IsPlayingOpeningAnimation() const { return _isPlayingOpeningAnimation; }
  bool IsUnlockingNewChapter() const;

  // A chapter may be null. The camera goes to the focused mission, or else to the last one that can be played.
  void SwapToRegularChapter(const Chapter* chapter, const Text& focusedMissionId, bool shouldAnimate);
  void SwapToEventChapter(const Chapter* eventChapter, const TessarinEvent* tessarinEvent,
                          const Text& focusedMissionId, bool shouldAnimate);
  void SwapToChapter(const Chapter* chapter, bool shouldAnimate, const Text& focusedMission,
                     const TessarinEvent* tessarinEvent);

  void RefreshNodes();  // Builds them anew from the player's data.
  void UpdateNodes();   // Only counts and timers.

  const Ref<Camera>& GetCamera() const;

 private:
  using Poolers = WorldMapContainer::Poolers;
  using Nodes = Map<std::vector<Ref<Node>>>;  // By the type of their missions.

  Nodes& GetCurrentNodes() {
    return _isEventHubMapEnabled ? _instantiatedEventNodes : _instantiatedChapterNodes;
  }
  const Poolers& GetCurrentPoolers() const {
    return _isEventHubMapEnabled ? _eventNodePoolers : _chapterNodePoolers;
  }
  std::optional<Node::State> GetCurrentForcedNodeState() const {
    return _isEventHubMapEnabled ? _eventNodeState : std::nullopt;
  }

  void SetupPools();
  void TeardownPools();
  void InitializeDailyMissionData();
  void SetEventHubMapEnabled(bool isEnabled);
  std::optional<Node::State> GetForcedNodeStateForEvent(const TessarinEvent* tessarinEvent) const;
  Node::State GetNodeStateForMission(const Mission& mission, const LastPlayedMissionData* lastPlayed) const;

  void SetupAllNodes(const Chapter& chapter, const LastPlayedMissionData* lastPlayed);
  void SetupChapterNodes(const Chapter& chapter, const LastPlayedMissionData* lastPlayed,
                         const Text& focusedMissionId, const TessarinEvent* tessarinEvent);
  const Mission* FindFocusMission(const Chapter& chapter, const Text& focusedMissionId) const;
  Node& SetupNode(const Mission& mission, Node::State state, GameObjectPoolerComponent& nodePooler,
                  const TessarinEvent* tessarinEvent);
  MissionRepetitions GetRepetitions(const Mission& mission) const;
  void TeardownNode(Node& node, GameObjectPoolerComponent& nodePooler);
  void TeardownChapterNodes();
  void UpdateNode(Node& node, Node::State state) const;
  void RefreshChangedNodes();

  void SetupDailyNode(const LastPlayedMissionData* lastPlayed);
  void UpdateDailyNode(const Mission& newDailyMissionData);
  void TeardownDailyNode();

  void SetupPathsBetweenNodes(const std::vector<Ref<Node>>& nodes, std::string_view styleKey);
  void SetupPath(Node& nodeA, Node& nodeB, std::string_view styleKey);

  void SetSelectedNode(Node* node);
  void SetFocusedNode(Node* node);
  Node* TryGetVisibleMissionNode(std::string_view missionId) const;
  void SetupOpeningAnimationParams(const Opening& opening);
  void StartChapterSwap(bool shouldAnimate);
  Task<> EnterMissionSetupAsync(Ref<Node> node);
  Task<> ReturnFromMissionSetupAsync();

  bool HasLeagues() const;
  void HandleNodeTapped(Node& node);
  void HandleNodeAutoDeselected(Node& node);
  void HandleNodeTimerExpired(RepeatableNode& node);
  void HandleGeneratedMissionUpdated(const Mission& generatedMission);
  void HandleTapPerformed(const std::vector<Ref<SceneObject>>& hits);

  const Dependencies _services;
  std::shared_ptr<WorldMapInputProcessor> _inputProcessor;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  Ref<WorldMapContainer> _container;
  Ref<WorldMapCameraController> _cameraController;
  Poolers _chapterNodePoolers, _eventNodePoolers;
  Ref<GameObjectPoolerComponent> _pathPooler;

  Nodes _instantiatedChapterNodes, _instantiatedEventNodes;
  std::vector<Ref<PathBetweenNodes>> _instantiatedPaths;
  Ref<Node> _dailyMissionNode, _selectedNode, _focusedNode;
  const Mission* _dailyMission = nullptr;
  const Chapter* _currentChapter = nullptr;
  bool _isEventHubMapEnabled = false;
  const TessarinEvent* _event = nullptr;       // The one whose map was shown last.
  std::optional<Node::State> _eventNodeState;  // Of all missions, before and after the event.
  WorldMapAnimationUtils::AnimationParams _openingAnimationParams;
  bool _isPlayingOpeningAnimation = false;
  bool _isOpeningDue = false;
};

}  // namespace Tessarin
