/*
 * Runs the world map: it builds a node for the missions of the current chapter, joins them with
 * paths, and moves the camera to what the player opens or has just unlocked. Setup prepares the
 * pools and builds the first chapter; the swap methods replace it, and Teardown returns
 * everything. The regular map and the event map have their own pools and node lists, and one flag
 * tells which is in use, so nodes have to be torn down before that flag changes. The mission's
 * state is worked out from the player's data, with the last played mission adding the transitions
 * to show once.
 */
#include "Game/WorldMap/WorldMapController.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/Input/WorldMapInputProcessor.h"
#include "Game/Presentation/VFXUtils.h"
#include "Game/WorldMap/PathBetweenNodes.h"
#include "Game/WorldMap/WorldMapCameraController.h"
#include "GameData/GameDefinitions.h"
#include "GameData/Leaderboards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

using MapTransition = WorldMapAnimationUtils::TransitionType;

static bool IsGenerated(const DataModels::Mission& mission) { return mission.type == "EventGenerated"; }

// Whether a node shows this state, or its transition leads there.
static bool IsOrBecomes(Node::State state, const Node& node) {
  // A node in the middle of a transition counts as having arrived. One that is Completing matches
  // Completed, so a check against fresh data doesn't rebuild it and cut its animation short.
  const Node::State present = node.GetNodeState();
  return present == state || (present == Node::State::Completing && state == Node::State::Completed) ||
         (state == Node::State::Unlocked &&
          (present == Node::State::Unlocking || present == Node::State::PartialCompleting));
}

// The camera and the pools are read from the _container member, since the parameter has been moved
// from; the member has to be initialised before them.
WorldMapController::WorldMapController(Ref<WorldMapContainer> worldMapContainer, Dependencies dependencies)
    : _services(std::move(dependencies)),
      _inputProcessor(std::make_shared<WorldMapInputProcessor>()),
      _wwwSpritesController(std::make_shared<WwwSpritesController>()),
      _container(std::move(worldMapContainer)),
      _cameraController(_container->GetWorldMapCameraController()),
      _chapterNodePoolers(_container->GetChapterNodePoolers()),
      _eventNodePoolers(_container->GetEventNodePoolers()),
      _pathPooler(_container->GetPathPooler()) {}

WorldMapController::~WorldMapController() = default;

const Ref<Camera>& WorldMapController::GetCamera() const { return _cameraController->GetCamera(); }

void WorldMapController::EnableInput() { _inputProcessor->Enable(); }
void WorldMapController::DisableInput() { _inputProcessor->Disable(); }

// The order matters. Pools come first because they create the lists that nodes are put in, and the
// daily mission and the event flag decide which nodes are built. The opening animation comes after
// the nodes, as it looks up nodes and paths. Without a chapter the map stays empty until a swap
// brings one.
void WorldMapController::Setup(const Opening& opening) {
  _inputProcessor->OnTapPerformed.add(this, &WorldMapController::HandleTapPerformed);
  _cameraController->Setup(_inputProcessor.get());
  SetupPools();
  InitializeDailyMissionData();
  SetEventHubMapEnabled(opening.IsInEventMode);
  _currentChapter = opening.Chapter;
  if (opening.Chapter) {
    _event = opening.Event;
    _eventNodeState = GetForcedNodeStateForEvent(opening.Event);
    SetupAllNodes(*opening.Chapter, opening.LastPlayedMission);
    SetupOpeningAnimationParams(opening);
    // Remembered until the first AnimateOpeningAsync, or until a swap to another chapter drops it.
    _isOpeningDue = true;
    WorldMapAnimationUtils::InitializeCameraPosition(_openingAnimationParams, _cameraController);
  }
  _services.userData->GetGeneratedMissionDataController().OnMissionDataUpdated.add(
      this, &WorldMapController::HandleGeneratedMissionUpdated);
}

// Updates are cut off first, so that none builds a node during the teardown. Nodes and paths go
// back to their pools before the pools are cleared.
void WorldMapController::Teardown() {
  _services.userData->GetGeneratedMissionDataController().OnMissionDataUpdated.remove(this);
  TeardownDailyNode();
  TeardownChapterNodes();
  TeardownPools();
  _inputProcessor->OnTapPerformed.remove(this);
  DisableInput();
  if (_cameraController) _cameraController->Teardown();
  _wwwSpritesController->ReleaseAll();
}

void WorldMapController::SetupPools() {
  _pathPooler->Initialize();
  for (const auto& [type, pooler] : _chapterNodePoolers) {
    pooler->Initialize();
    // Naming the key creates an empty list for the type. SetupChapterNodes looks lists up without
    // creating them, and passes over missions whose type has none.
    _instantiatedChapterNodes[type];
  }
  for (const auto& [type, pooler] : _eventNodePoolers) {
    pooler->Initialize();
    _instantiatedEventNodes[type];
  }
}

void WorldMapController::TeardownPools() {
  if (_pathPooler) _pathPooler->ClearPool();
  for (const Poolers* poolers : {&_chapterNodePoolers, &_eventNodePoolers})
    for (const auto& [type, pooler] : *poolers)
      if (pooler) pooler->ClearPool();
  _instantiatedChapterNodes = {};
  _instantiatedEventNodes = {};
}

// Changes the flag and the look of the map, but no nodes. Whoever switches between the maps tears
// down the old nodes before the call and builds the new ones after it.
void WorldMapController::SetEventHubMapEnabled(bool isEnabled) {
  _isEventHubMapEnabled = isEnabled;
  for (RevertableMaterialOverride& look : _container->GetEventMapMaterialOverrides())
    isEnabled ? look.Apply() : look.Revert();
}

// ---- What state a mission is in

std::optional<Node::State> WorldMapController::GetForcedNodeStateForEvent(
    const TessarinEvent* tessarinEvent) const {
  // Nothing is forced without an event or while it is active: the missions then show their own
  // states. Any other status, a preview included, locks them all.
  if (!tessarinEvent) return std::nullopt;
  switch (UserDataUtils::GetEventStatus(tessarinEvent, *_services.vantorTime)) {
    case EventStatus::Active: return std::nullopt;
    default: return Node::State::Locked;  // The completed look would say that he has won.
  }
}

// The first rule that fits wins. Unmet requirements lock even the mission just played, and a newly
// unlocked one comes before the last played. Take a mission with maxRepetitions 3: after a first
// win it is PartialCompleting, after a first defeat Unlocked, and once its repetitions are used up
// Completing. Without lastPlayed the result is Locked, Completed or Unlocked, with no transition.
Node::State WorldMapController::GetNodeStateForMission(const Mission& mission,
                                                       const LastPlayedMissionData* lastPlayed) const {
  const DataModels::GameContent& content = _services.gameDefinitions->GetGameContent();
  if (!RequirementsUtils::Evaluate(mission.requirements, *_services.userData, content))
    return Node::State::Locked;
  const bool isUsedUp =
      _services.userData->GetMissionHistoryDataController().IsMissionMaxRepetitionsCompleted(mission);
  // Compared by identifier, as a generated mission exists both in the chapter and as the player's
  // own copy.
  const auto is = [&](const Mission* other) { return other && other->identifier == mission.identifier; };
  if (lastPlayed && is(lastPlayed->NewlyUnlockedMission)) return Node::State::Unlocking;
  if (lastPlayed && is(lastPlayed->Mission)) {
    if (isUsedUp) return Node::State::Completing;
    const bool counts = mission.maxRepetitions >= 1 && mission.type != "Daily" && !IsGenerated(mission);
    return counts && lastPlayed->WasMissionSuccessful ? Node::State::PartialCompleting
                                                      : Node::State::Unlocked;
  }
  return isUsedUp ? Node::State::Completed : Node::State::Unlocked;
}

// ---- Building the nodes

void WorldMapController::SetupAllNodes(const Chapter& chapter, const LastPlayedMissionData* lastPlayed) {
  // The daily node has to exist before the chapter's nodes, since SetupChapterNodes may give it
  // the focus.
  if (!_isEventHubMapEnabled) SetupDailyNode(lastPlayed);
  SetupChapterNodes(chapter, lastPlayed, /*focusedMissionId=*/{}, _isEventHubMapEnabled ? _event : nullptr);
}

// Tries the mission asked for, in the chapter and then as the daily mission, next the last one
// available to the player, and at last the chapter's first. Null comes out only for a chapter
// without missions.
const DataModels::Mission* WorldMapController::FindFocusMission(const Chapter& chapter,
                                                                const Text& focusedMissionId) const {
  if (const Mission* mission = focusedMissionId ? chapter.TryGetMission(focusedMissionId) : nullptr)
    return mission;
  if (_dailyMission && _dailyMission->identifier == focusedMissionId) return _dailyMission;
  if (const Mission* mission = RequirementsUtils::TryGetLastAvailableMission(
          &chapter, *_services.userData, _services.gameDefinitions->GetGameContent()))
    return mission;
  return chapter.missions.empty() ? nullptr : &chapter.missions[0];
}

void WorldMapController::SetupChapterNodes(const Chapter& chapter, const LastPlayedMissionData* lastPlayed,
                                           const Text& focusedMissionId, const TessarinEvent* tessarinEvent) {
  const Mission* focus = FindFocusMission(chapter, focusedMissionId);
  const std::optional<Node::State> forcedState = GetCurrentForcedNodeState();
  for (const Mission& each : chapter.missions) {
    const Mission* mission = &each;
    // A generated mission shows the player's own data in place of the chapter's entry. If he has
    // none, the mission is left out, except under a forced state: then the chapter's entry is
    // drawn so that its place isn't empty.
    if (IsGenerated(each)) {
      const auto& generated = _services.userData->GetGeneratedMissionDataController().GetGeneratedMissions();
      // The backend takes it away with its event, whose place on the map stays.
      if (const Mission* const* own = generated.find(each.identifier))
        mission = *own;
      else if (!forcedState)
        continue;
    }
    // Looked up by the type of the mission that was settled on above. A type that lacks a pool or
    // a list gets no node, and that is no error.
    const auto* pooler = GetCurrentPoolers().find(mission->type);
    auto* nodes = GetCurrentNodes().find(mission->type);
    if (!pooler || !nodes) continue;
    Node& node =
        SetupNode(*mission, forcedState ? *forcedState : GetNodeStateForMission(*mission, lastPlayed),
                  **pooler, tessarinEvent);
    nodes->emplace_back(&node);
    if (focus && mission->identifier == focus->identifier) SetFocusedNode(&node);
  }
  // A locked daily mission has no node, so nothing has the focus afterwards and StartChapterSwap
  // leaves the camera where it is.
  if (_dailyMission && focus && _dailyMission->identifier == focus->identifier)
    SetFocusedNode(_dailyMissionNode.get());

  // Paths wait until all nodes stand, because a mission may need one that comes later in the
  // lists. The daily node isn't in these lists and gets no path.
  std::vector<Ref<Node>> all;
  for (const auto& [type, nodes] : GetCurrentNodes()) all.insert(all.end(), nodes.begin(), nodes.end());
  SetupPathsBetweenNodes(all, _isEventHubMapEnabled ? std::string_view("Event") : chapter.type.view());
}

MissionRepetitions WorldMapController::GetRepetitions(const Mission& mission) const {
  const MissionHistoryDataController& histories = _services.userData->GetMissionHistoryDataController();
  const MissionHistory* history = histories.GetMissionHistory(mission.identifier);
  std::int64_t refreshTime = histories.GetNextResetTime(history, mission);
  // A refresh time of 0 stands for no refresh to wait for. The end itself counts as too late: with
  // an EndDate of 1000, a reset at 1000 becomes 0, while one at 999 is kept.
  if (_isEventHubMapEnabled && _event &&
      (_eventNodeState ||
       refreshTime >= _services.userData->GetEventDataController().GetEventDates(*_event).EndDate))
    refreshTime = 0;  // The event isn't running, or ends before.
  return {.Count = histories.GetRepetitionsCount(history, mission), .RefreshTime = refreshTime};
}

// Takes a node from the pool, gives it the mission and its position, and subscribes to it. The
// caller keeps the node in a list or a field and later hands it to TeardownNode with the same
// pooler. The event may be null, which leaves both event marks false and shows the timer.
Node& WorldMapController::SetupNode(const Mission& mission, Node::State state,
                                    GameObjectPoolerComponent& nodePooler,
                                    const TessarinEvent* tessarinEvent) {
  const DataModels::GameContent& content = _services.gameDefinitions->GetGameContent();
  Node& node = nodePooler.SpawnFromPool<Node>(nullptr);
  node.object().setParent(&_container->GetMapOverlayCanvas()->GetNodeLayer(), Keep::Local);
  const bool isEventPreview =
      tessarinEvent &&
      UserDataUtils::GetEventStatus(tessarinEvent, *_services.vantorTime) == EventStatus::Preview;
  node.IsEventPreview = isEventPreview;
  node.IsEventOver =
      tessarinEvent && !isEventPreview && !UserDataUtils::IsActive(*tessarinEvent, *_services.vantorTime);
  // Evaluated again for the text of what is missing; the verdict is dropped, since the state
  // passed in has the last word and may be a forced one.
  Text failingRequirement;
  (void)RequirementsUtils::Evaluate(mission.requirements, *_services.userData, content, &failingRequirement);
  if (auto* repeatable = dynamic_cast<RepeatableNode*>(&node)) {
    MissionRepetitions repetitions = GetRepetitions(mission);
    repetitions.IsTimerShown =
        !tessarinEvent || UserDataUtils::IsActive(*tessarinEvent, *_services.vantorTime);
    repeatable->Setup(mission, state, repetitions, _services.localization.get(), _services.vantorTime.get(),
                      failingRequirement);
    repeatable->OnTimerExpired.add(this, &WorldMapController::HandleNodeTimerExpired);
  } else {
    node.Setup(mission, state, _services.localization.get(), failingRequirement);
  }
  node.SetupCustomizableIcon({.Sprites = _services.sprites.get(),
                              .UserData = _services.userData.get(),
                              .GameData = _services.gameDefinitions,
                              .Characters = _services.characterDatabase,
                              .WwwSprites = _wwwSpritesController});
  // Without a location the node stays where it came from the pool.
  if (!mission.biomeLocations.empty()) {
    const DataModels::Location& location = mission.biomeLocations[0].location;
    node.SetLocation({location.x, location.y, 0});
  }
  node.OnTapped.add(this, &WorldMapController::HandleNodeTapped);
  node.OnAutoDeselected.add(this, &WorldMapController::HandleNodeAutoDeselected);
  return node;
}

// Undoes the subscriptions of SetupNode before the node goes back. The pool hands it out again,
// and a handler left on it would answer for its next mission too.
void WorldMapController::TeardownNode(Node& node, GameObjectPoolerComponent& nodePooler) {
  if (auto* repeatable = dynamic_cast<RepeatableNode*>(&node)) repeatable->OnTimerExpired.remove(this);
  node.OnTapped.remove(this);
  node.OnAutoDeselected.remove(this);
  node.Teardown();
  nodePooler.ReturnToPool(node.object());
}

void WorldMapController::TeardownChapterNodes() {
  // Deselected while the node still shows its mission. This also drops a selected daily node,
  // although that one isn't torn down here.
  SetSelectedNode(nullptr);
  for (auto&& [type, nodes] : GetCurrentNodes()) {
    const Ref<GameObjectPoolerComponent>& pooler = GetCurrentPoolers().at(type);
    // The list is emptied before its nodes are torn down, so nobody finds a node in it that is on
    // its way back to the pool. The entry for the type stays, as the next SetupChapterNodes needs
    // it.
    for (const Ref<Node>& node : std::exchange(nodes, {}))
      if (node && pooler) TeardownNode(*node, *pooler);
  }
  for (const Ref<PathBetweenNodes>& path : std::exchange(_instantiatedPaths, {}))
    if (path && _pathPooler) _pathPooler->ReturnToPool(path->object());
}

// ---- The daily mission

void WorldMapController::InitializeDailyMissionData() {
  // The game's definitions say which mission is the daily one; what is shown is the player's
  // generated copy. Without such a copy there is no daily mission until
  // HandleGeneratedMissionUpdated tries again.
  const Mission* daily = _services.gameDefinitions->GetGameContent().GetDailyMission();
  const auto& generated = _services.userData->GetGeneratedMissionDataController().GetGeneratedMissions();
  const Mission* const* own = daily ? generated.find(daily->identifier) : nullptr;
  _dailyMission = own ? *own : nullptr;
}

// Replaces the present daily node, if there is one. A locked daily mission isn't shown at all,
// unlike the locked missions of a chapter.
void WorldMapController::SetupDailyNode(const LastPlayedMissionData* lastPlayed) {
  if (!_dailyMission) return;
  const Node::State state = GetNodeStateForMission(*_dailyMission, lastPlayed);
  TeardownDailyNode();
  if (state == Node::State::Locked) return;
  _dailyMissionNode = &SetupNode(*_dailyMission, state, *GetCurrentPoolers().at(_dailyMission->type),
                                 /*tessarinEvent=*/nullptr);
}

// Calling it twice does no harm, as the exchange leaves no node behind. The pool is found by the
// type of _dailyMission, which therefore has to stay set as long as the node exists.
void WorldMapController::TeardownDailyNode() {
  if (const Ref<Node> node = std::exchange(_dailyMissionNode, nullptr))
    TeardownNode(*node, *GetCurrentPoolers().at(_dailyMission->type));
}

void WorldMapController::UpdateDailyNode(const Mission& newDailyMissionData) {
  if (newDailyMissionData.biomeLocations.empty() || _isEventHubMapEnabled) return;
  const DataModels::Location& location = newDailyMissionData.biomeLocations[0].location;
  if (_dailyMissionNode) {
    const Vec3 present = _dailyMissionNode->transform().localPosition();
    // If place and state still fit, the node is kept and merely told its repetitions again.
    // Rebuilding it would break off a transition that is running.
    if (present.x == location.x && present.y == location.y &&
        IsOrBecomes(GetNodeStateForMission(newDailyMissionData, /*lastPlayed=*/nullptr), *_dailyMissionNode))
      return UpdateNode(*_dailyMissionNode, _dailyMissionNode->GetNodeState());  // With the next countdown.
  }
  // The new node takes over what the old one was.
  const bool wasSelected = _dailyMissionNode && _dailyMissionNode == _selectedNode;
  // Both answers are taken before the teardown, which sets _dailyMissionNode to null.
  const bool wasFocused = _dailyMissionNode && _dailyMissionNode == _focusedNode;
  if (wasSelected) SetSelectedNode(nullptr);
  TeardownDailyNode();
  SetupDailyNode(/*lastPlayed=*/nullptr);
  if (wasSelected) SetSelectedNode(_dailyMissionNode.get());
  if (wasFocused) SetFocusedNode(_dailyMissionNode.get());
}

// ---- Paths

// One for each difficulty that a mission asks for.
void WorldMapController::SetupPathsBetweenNodes(const std::vector<Ref<Node>>& nodes,
                                                std::string_view styleKey) {
  // If C asks for one difficulty of A and one of B, two paths end at C. A needed mission without a
  // node in this list gets none.
  for (const Ref<Node>& needing : nodes)
    for (const Requirement& requirement : needing->GetMission()->requirements) {
      if (requirement.type != "DifficultyCompleted") continue;
      for (const Text& difficultyId : requirement.values)
        for (const Ref<Node>& needed : nodes)
          if (needed->GetMission()->TryGetDifficulty(difficultyId)) SetupPath(*needed, *needing, styleKey);
    }
}

// The path leads from the needed mission to the one that needs it, and the opening animation
// searches by that direction. It is noted in _instantiatedPaths, from where TeardownChapterNodes
// returns it to the pool.
void WorldMapController::SetupPath(Node& nodeA, Node& nodeB, std::string_view styleKey) {
  auto& path = _pathPooler->SpawnFromPool<PathBetweenNodes>(nullptr);
  _instantiatedPaths.emplace_back(&path);
  path.object().setParent(&_container->GetMapOverlayCanvas()->GetPathLayer(), Keep::Local);
  // Reset after the parent is set, so that nothing remains of the place where the pooled path lay
  // before.
  VFXUtils::ResetTransform(path.transform());
  path.Setup(nodeA, nodeB, styleKey);
}

// ---- Other chapters

void WorldMapController::SwapToChapter(const Chapter* chapter, bool shouldAnimate, const Text& focusedMission,
                                       const TessarinEvent* tessarinEvent) {
  // Works within the present map; a change between regular and event map has to be made before. A
  // null chapter leaves the map without chapter nodes.
  TeardownChapterNodes();
  _isOpeningDue = false;  // It was about other missions.
  _currentChapter = chapter;
  if (!chapter) return;
  SetupChapterNodes(*chapter, /*lastPlayed=*/nullptr, focusedMission, tessarinEvent);
  StartChapterSwap(shouldAnimate);
}

void WorldMapController::StartChapterSwap(bool shouldAnimate) {
  // The animated way isn't waited for, so the caller goes on while the camera still moves.
  if (!_focusedNode) return;
  if (shouldAnimate)
    Catch(WorldMapAnimationUtils::DoAnimatedTransitionAsync(
        {.FinalCenteredNode = _focusedNode, .TransitionType = MapTransition::ChapterSwap}, _cameraController,
        _container->GetUnlockSequenceConfig()));
  else
    _cameraController->LookAtZoomedOut(_focusedNode->GetCenterPoint());
}

void WorldMapController::SwapToRegularChapter(const Chapter* chapter, const Text& focusedMissionId,
                                              bool shouldAnimate) {
  if (_isEventHubMapEnabled) {
    // Everything goes while the flag still points to the event's lists. The daily node is built
    // after the flag has changed, and before the swap, which may focus it. The second teardown
    // inside SwapToChapter then finds empty lists.
    TeardownDailyNode();
    TeardownChapterNodes();
    SetEventHubMapEnabled(false);
    SetupDailyNode(/*lastPlayed=*/nullptr);
  }
  SwapToChapter(chapter, shouldAnimate, focusedMissionId, /*tessarinEvent=*/nullptr);
}

void WorldMapController::SwapToEventChapter(const Chapter* eventChapter, const TessarinEvent* tessarinEvent,
                                            const Text& focusedMissionId, bool shouldAnimate) {
  if (!_isEventHubMapEnabled) {
    TeardownDailyNode();
    TeardownChapterNodes();
    SetEventHubMapEnabled(true);
  }
  // Set before the swap, because building the nodes reads both: the state to force on them, and
  // the event's end for their countdowns.
  _event = tessarinEvent;
  _eventNodeState = GetForcedNodeStateForEvent(tessarinEvent);
  SwapToChapter(eventChapter, shouldAnimate, focusedMissionId, tessarinEvent);
}

// ---- Fresh data

void WorldMapController::RefreshNodes() {
  if (!_currentChapter) return;
  // The nodes come from pools: the one that shows the mission afterwards may be another.
  const Text selectedMissionId = _selectedNode ? _selectedNode->GetMission()->identifier : Text();
  TeardownDailyNode();
  TeardownChapterNodes();
  // Without the last played mission, so a rebuild doesn't start its transitions once more.
  SetupAllNodes(*_currentChapter, /*lastPlayed=*/nullptr);
  // A mission that no longer has a node, or an empty id, gives null and leaves nothing selected.
  SetSelectedNode(TryGetVisibleMissionNode(selectedMissionId));
}

void WorldMapController::UpdateNodes() {
  // The event may have begun or ended while the phone was in the player's pocket.
  if (const auto state = GetForcedNodeStateForEvent(_event);
      _isEventHubMapEnabled && state != _eventNodeState) {
    // Stored before the rebuild, which reads it to choose the nodes' states. It also keeps the
    // next call from rebuilding again for the same change.
    _eventNodeState = state;
    return RefreshNodes();
  }
  const std::optional<Node::State> forcedState = GetCurrentForcedNodeState();
  // Unless a state is forced, the nodes keep theirs and learn just their repetitions and timers.
  // Changed requirements are the business of RefreshChangedNodes.
  for (const auto& [type, nodes] : GetCurrentNodes())
    for (const Ref<Node>& node : nodes) UpdateNode(*node, forcedState.value_or(node->GetNodeState()));
  if (!_isEventHubMapEnabled && _dailyMissionNode)
    UpdateNode(*_dailyMissionNode, _dailyMissionNode->GetNodeState());
}

// In a menu a hero may have reached the level that a boss asks for, or the backend may have refused it.
void WorldMapController::RefreshChangedNodes() {
  const std::optional<Node::State> forcedState = GetCurrentForcedNodeState();
  const auto hasChanged = [&](const Ref<Node>& node) {
    return !IsOrBecomes(
        forcedState ? *forcedState : GetNodeStateForMission(*node->GetMission(), /*lastPlayed=*/nullptr),
        *node);
  };
  // One changed node is enough to rebuild them all. The loop has to end there, since the rebuild
  // replaces the lists it runs over.
  for (const auto& [type, nodes] : GetCurrentNodes())
    if (std::ranges::any_of(nodes, hasChanged)) return RefreshNodes();
}

void WorldMapController::UpdateNode(Node& node, Node::State state) const {
  if (auto* repeatable = dynamic_cast<RepeatableNode*>(&node))
    repeatable->UpdateNode(state, GetRepetitions(*node.GetMission()));
  else
    node.UpdateNode(state);
}

// There are three cases. The daily mission has its own update. A mission outside the current
// chapter matters just while no daily mission is known, as it may be the first to arrive. One of
// the current chapter gets a new node in place of its old one, or an additional node if it had
// none.
void WorldMapController::HandleGeneratedMissionUpdated(const Mission& generatedMission) {
  const DataModels::GameContent& content = _services.gameDefinitions->GetGameContent();
  if (_dailyMission && generatedMission.identifier == _dailyMission->identifier)
    return UpdateDailyNode(generatedMission);

  const Chapter* chapter = content.TryGetChapterFromMissionId(generatedMission.identifier);
  if (!chapter || !_currentChapter || chapter->identifier != _currentChapter->identifier) {
    if (_dailyMission) return;
    InitializeDailyMissionData();
    if (!_isEventHubMapEnabled) SetupDailyNode(/*lastPlayed=*/nullptr);
    return;
  }

  auto* nodes = GetCurrentNodes().find(generatedMission.type);
  if (!nodes) return;
  GameObjectPoolerComponent& pooler = *GetCurrentPoolers().at(generatedMission.type);
  const auto old = std::ranges::find_if(*nodes, [&](const Ref<Node>& node) {
    return node->GetMission()->identifier == generatedMission.identifier;
  });
  // Built while the old node is still out of the pool, so the two are different objects and the
  // selection and focus can pass from one to the other.
  Node& node =
      SetupNode(generatedMission, GetNodeStateForMission(generatedMission, /*lastPlayed=*/nullptr), pooler,
                /*tessarinEvent=*/nullptr);
  if (old == nodes->end()) {
    nodes->emplace_back(&node);
    return;
  }
  // Asked before the entry in the list is overwritten with the new node.
  const bool wasSelected = *old == _selectedNode;
  TeardownNode(**old, pooler);
  *old = &node;
  SetFocusedNode(&node);
  if (wasSelected) SetSelectedNode(&node);
}

// ---- Selection and focus

void WorldMapController::SetSelectedNode(Node* node) {
  // A second tap on the same node changes nothing. Null deselects.
  if (_selectedNode == node) return;
  if (_selectedNode) _selectedNode->SetIsSelected(false);
  _selectedNode = node;
  if (!node) return;
  node->SetIsSelected(true);
  node->object().setIndex(std::numeric_limits<int>::max());  // On top of the others.
}

void WorldMapController::SetFocusedNode(Node* node) {
  if (_focusedNode) _focusedNode->SetIsFocused(false);
  _focusedNode = node;
  if (node) node->SetIsFocused(true);
}

// The ranking of leagues has a button that leads on to the mission; any other ranking has none.
bool WorldMapController::HasLeagues() const {
  // Outside the event map, without an event, or for an event whose leaderboard isn't found, the
  // answer is false.
  const DataModels::Leaderboard* leaderboard =
      _isEventHubMapEnabled && _event
          ? _services.gameDefinitions->GetLeaderboards().find(_event->leaderboardId)
          : nullptr;
  return leaderboard && leaderboard->gameSpecificData.isLeagueLeaderboard;
}

void WorldMapController::HandleNodeTapped(Node& node) {
  // The camera reports a pan until the next finger comes down, so the end of a drag that lands on
  // a node doesn't open it.
  if (_cameraController->IsCameraPanningInProgress()) return;
  SetSelectedNode(&node);
  // A locked or completed node is selected and no more. One still in a transition doesn't lead on
  // either, until it has become Unlocked.
  if (node.GetNodeState() == Node::State::Unlocked)
    HasLeagues() ? OnLeaderboardRequested() : Catch(EnterMissionSetupAsync(&node));
}

// A tap beside a locked mission hides what it needs.
void WorldMapController::HandleTapPerformed(const std::vector<Ref<SceneObject>>& hits) {
  if (!_selectedNode || _selectedNode->GetNodeState() != Node::State::Locked) return;
  // What was hit may be a part of the node, so the search goes up from it. A tap that hits nothing
  // at all also deselects.
  const auto belongsToSelected = [&](const Ref<SceneObject>& hit) {
    return hit && hit->findAbove<Node>() == _selectedNode.get();
  };
  if (std::ranges::none_of(hits, belongsToSelected)) SetSelectedNode(nullptr);
}

void WorldMapController::HandleNodeAutoDeselected(Node& node) {
  // By the time a node reports this, another may have been selected, which has to stay.
  if (_selectedNode == &node) SetSelectedNode(nullptr);
}

void WorldMapController::HandleNodeTimerExpired(RepeatableNode& node) {
  // An expired generated mission is left to the listener and its node stays untouched. For others
  // the node's state is worked out anew if it was completed or about to be, and then all nodes get
  // fresh countdowns.
  if (dynamic_cast<GeneratedNode*>(&node)) return OnGeneratedMissionExpired(*node.GetMission());
  // One that was used up can be played again.
  if (IsOrBecomes(Node::State::Completed, node))
    node.UpdateNode(GetNodeStateForMission(*node.GetMission(), /*lastPlayed=*/nullptr));
  UpdateNodes();
}

// ---- Transitions

bool WorldMapController::IsUnlockingNewChapter() const {
  return _openingAnimationParams.TransitionType == MapTransition::CompletedChapter;
}

// Looks at the daily node first, then at the lists of the map in use. A mission that exists but
// was given no node counts as not visible and gives null.
Node* WorldMapController::TryGetVisibleMissionNode(std::string_view missionId) const {
  if (missionId.empty()) return nullptr;
  if (_dailyMissionNode && _dailyMission->identifier == missionId) return _dailyMissionNode.get();
  const Nodes& current = _isEventHubMapEnabled ? _instantiatedEventNodes : _instantiatedChapterNodes;
  for (const auto& [type, nodes] : current)
    for (const Ref<Node>& node : nodes)
      if (node->GetMission()->identifier == missionId) return node.get();
  return nullptr;
}

void WorldMapController::SetupOpeningAnimationParams(const Opening& opening) {
  const auto nodeOf = [&](const Mission* mission) {
    return Ref<Node>(mission ? TryGetVisibleMissionNode(mission->identifier) : nullptr);
  };
  const LastPlayedMissionData* last = opening.LastPlayedMission;
  const Ref<Node> returning = nodeOf(last ? last->Mission : nullptr);
  const Ref<Node> unlocked = nodeOf(last ? last->NewlyUnlockedMission : nullptr);
  Ref<PathBetweenNodes> path;
  // A path is sought only if both ends have nodes. If the unlocked mission doesn't need the one
  // just played, none is found and the path stays null.
  if (returning && unlocked) {
    const auto found = std::ranges::find_if(_instantiatedPaths, [&](const Ref<PathBetweenNodes>& each) {
      return each->GetFromNode() == returning && each->GetToNode() == unlocked;
    });
    if (found != _instantiatedPaths.end()) path = *found;
  }
  _openingAnimationParams = WorldMapAnimationUtils::CreateAnimationParams(returning, unlocked, _focusedNode,
                                                                          path, opening.HasCompletedChapter);
}

// Called when the map comes into view. A selected node means that the player returns from a
// mission's setup, and this goes before the opening. If an animation throws, the last two calls
// don't happen, but the flag is cleared for the next call.
Task<> WorldMapController::AnimateOpeningAsync(bool isInitialAnimation) {
  while (_isPlayingOpeningAnimation)
    co_await nextFrame();  // A link has led the player away, but not for long.
  // Checked after the wait, during which the chapter may have been taken away.
  if (!_currentChapter) co_return;
  // The flag is used up even if the caller already passed true. With it set, a first call with
  // false counts as the opening, and a second one doesn't.
  isInitialAnimation |= std::exchange(_isOpeningDue, false);
  if (!isInitialAnimation) UpdateNodes();
  {
    _isPlayingOpeningAnimation = true;
    const OnExit end{[this] { _isPlayingOpeningAnimation = false; }};  // Also when the animation fails.
    if (_selectedNode) {
      co_await ReturnFromMissionSetupAsync();
    } else if (isInitialAnimation) {
      co_await WorldMapAnimationUtils::DoAnimatedTransitionAsync(_openingAnimationParams, _cameraController,
                                                                 _container->GetUnlockSequenceConfig());
      // The chapter is checked again, since a swap during the animation may have left none.
      if (IsUnlockingNewChapter() && _currentChapter) OnChapterAnimationCompleted(*_currentChapter);
    }
  }
  // Comes after the transitions, so nodes are compared once their animations are done.
  RefreshChangedNodes();
  OnNodeAnimationCompleted();
}

Task<> WorldMapController::EnterMissionSetupAsync(Ref<Node> node) {
  // Taken before the wait: while the camera moves, the node may go back to the pool and show
  // another mission.
  const Mission* mission = node->GetMission();
  co_await WorldMapAnimationUtils::DoAnimatedTransitionAsync(
      {.FinalCenteredNode = node, .TransitionType = MapTransition::EnterMission}, _cameraController,
      _container->GetUnlockSequenceConfig());
  OnMissionSelected(*mission);
}

// The selection made by the tap lasts while the mission's setup is open, and is what leads
// AnimateOpeningAsync here. It is dropped after the camera's way back, which needs the node as its
// centre.
Task<> WorldMapController::ReturnFromMissionSetupAsync() {
  co_await WorldMapAnimationUtils::DoAnimatedTransitionAsync(
      {.FinalCenteredNode = _selectedNode, .TransitionType = MapTransition::ReturnFromMission},
      _cameraController, _container->GetUnlockSequenceConfig());
  SetSelectedNode(nullptr);
}

}  // namespace Tessarin
