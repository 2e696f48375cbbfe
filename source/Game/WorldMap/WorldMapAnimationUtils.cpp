#include "Game/WorldMap/WorldMapAnimationUtils.h"

#include "Game/WorldMap/Node.h"
#include "Game/WorldMap/PathBetweenNodes.h"
#include "Game/WorldMap/WorldMapCameraController.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "engine/core/OnExit.h"
#include "engine/frame/Static.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {
namespace {

using Type = WorldMapAnimationUtils::TransitionType;
using Params = WorldMapAnimationUtils::AnimationParams;
using MapCamera = Ref<WorldMapCameraController>;
using Sequence = Ref<const WorldMapMissionUnlockSequenceConfiguration>;

struct Latest {
  int Number = 0;
  bool IsRunning = false;
  bool IsScreenUsable = false;
};
Static<Latest> sLatest;

// What a transition moves, unless the player has left the map or another transition has taken its place.
struct Stage {
  MapCamera Camera;
  Sequence Timing;
  int Number = 0;

  bool IsReplaced() const { return sLatest->Number != Number; }
  bool IsOver() const { return !Camera || !Timing || IsReplaced(); }
};

Task<> ZoomOutLater(Stage stage, Vec3 center) {
  co_await TaskUtils::WaitForSeconds(stage.Timing->CameraZoomOutTriggerTime);
  if (!stage.IsOver())
    co_await stage.Camera->LookAtZoomOutAnimationAsync(center, stage.Timing->CameraZoomOutAnimationCurve,
                                                       stage.Timing->CameraZoomOutDuration);
}
Task<> PanLater(Stage stage, Vec3 center) {
  co_await TaskUtils::WaitForSeconds(stage.Timing->CameraPanTriggerTime);
  if (!stage.IsOver())
    co_await stage.Camera->LookAtAnimationAsync(center, stage.Timing->CameraPanAnimationCurve,
                                                stage.Timing->CameraPanDuration);
}
Task<> FillPathLater(Stage stage, Ref<PathBetweenNodes> path) {
  co_await TaskUtils::WaitForSeconds(stage.Timing->PathFillTriggerTime);
  if (path && !stage.IsOver())
    co_await path->DoAnimateUnlock(stage.Timing->PathFillAnimationCurve, stage.Timing->PathFillDuration);
}
Task<> ChangeNodeLater(Stage stage, Ref<Node> node, float delaySeconds) {
  co_await TaskUtils::WaitForSeconds(delaySeconds);
  if (node && !stage.IsOver()) co_await node->DoPlayTransitionAsync(false);
}

// All steps start together, each with a delay of its own.
Task<> DoUnlockMissionAnimationAsync(Params params, Stage stage) {
  const Ref<Node> first = params.InitialCenteredNode ? params.InitialCenteredNode : params.FinalCenteredNode;
  const Sequence& timing = stage.Timing;
  stage.Camera->LookAtZoomedIn(first->GetCenterPoint());
  std::vector<Task<>> steps{ZoomOutLater(stage, first->GetCenterPoint())};
  if (params.InitialCenteredNode) {
    steps.push_back(ChangeNodeLater(stage, params.InitialCenteredNode, timing->NodeCompleteTriggerTime));
    if (params.PathBetweenNodes) steps.push_back(FillPathLater(stage, params.PathBetweenNodes));
    steps.push_back(PanLater(stage, params.FinalCenteredNode->GetCenterPoint()));
  }
  steps.push_back(ChangeNodeLater(stage, params.FinalCenteredNode, timing->NodeUnlockTriggerTime));
  for (const Task<>& step : steps) co_await step;
}

Task<> DoTransitionAsync(Params params, Stage stage) {
  const Ref<Node> node = params.FinalCenteredNode;
  if (!node) co_return;
  const MapCamera camera = stage.Camera;
  const Vec3 center = node->GetCenterPoint();
  switch (params.TransitionType) {
    case Type::None: break;
    case Type::Startup: camera->LookAtZoomedOut(center); break;
    case Type::ChapterSwap: co_await camera->LookAtAnimationAsync(center); break;
    case Type::ReturnFromMission:
      Catch(node->DoPlayTransitionAsync(false));
      camera->LookAtZoomedIn(center);
      co_await camera->LookAtZoomOutAnimationAsync(center);
      break;
    case Type::EnterMission:
      Catch(node->DoPlayTransitionAsync(true));
      co_await camera->LookAtZoomInAnimationAsync(center);
      break;
    case Type::UnlockNewMission: co_await DoUnlockMissionAnimationAsync(params, stage); break;
    case Type::CompletedChapter:
      camera->LookAtZoomedIn(center);
      co_await camera->LookAtZoomOutAnimationAsync(center);
      if (node) co_await node->DoPlayTransitionAsync(false);
      break;
  }
}

}  // namespace

WorldMapAnimationUtils::AnimationParams WorldMapAnimationUtils::CreateAnimationParams(
    Ref<Node> returningFromNode, Ref<Node> newlyUnlockedNode, Ref<Node> focusedNode,
    Ref<PathBetweenNodes> pathBetweenNodes, bool hasCompletedChapter) {
  if (!returningFromNode && !newlyUnlockedNode && focusedNode)
    return {.FinalCenteredNode = focusedNode, .TransitionType = Type::Startup};
  if (returningFromNode && hasCompletedChapter)
    return {.FinalCenteredNode = returningFromNode, .TransitionType = Type::CompletedChapter};
  if (returningFromNode && !newlyUnlockedNode)
    return {.FinalCenteredNode = returningFromNode, .TransitionType = Type::ReturnFromMission};
  if (newlyUnlockedNode)
    return {returningFromNode, newlyUnlockedNode, pathBetweenNodes, Type::UnlockNewMission};
  return {};
}

void WorldMapAnimationUtils::InitializeCameraPosition(const AnimationParams& animationParams,
                                                      const Ref<WorldMapCameraController>& cameraController) {
  if (!cameraController || !animationParams.FinalCenteredNode) return;
  const Vec3 end = animationParams.FinalCenteredNode->GetCenterPoint();
  switch (animationParams.TransitionType) {
    case Type::Startup:
    case Type::EnterMission: return cameraController->LookAtZoomedOut(end);
    case Type::UnlockNewMission:
    case Type::ReturnFromMission:
    case Type::CompletedChapter: {
      const Ref<Node>& start = animationParams.InitialCenteredNode;
      return cameraController->LookAtZoomedIn(start ? start->GetCenterPoint() : end);
    }
    case Type::ChapterSwap:
    case Type::None: break;
  }
}

Task<> WorldMapAnimationUtils::DoAnimatedTransitionAsync(
    AnimationParams animationParams, Ref<WorldMapCameraController> cameraController,
    Ref<const WorldMapMissionUnlockSequenceConfiguration> unlockSequenceConfig) {
  if (!cameraController || (sLatest->IsRunning && !sLatest->IsScreenUsable)) co_return;
  const bool isScreenUsable = animationParams.IsScreenUsable;
  const Stage stage{cameraController, unlockSequenceConfig, sLatest->Number + 1};
  *sLatest = {.Number = stage.Number, .IsRunning = true, .IsScreenUsable = isScreenUsable};
  if (!isScreenUsable) UIInputUtils::RequestDisableInput();
  cameraController->RequestDisableInput();
  // Also when the map goes in the middle of it.
  const OnExit end{[&] {
    if (!isScreenUsable) UIInputUtils::RequestEnableInput();
    if (cameraController) cameraController->RequestEnableInput();
    if (sLatest->Number == stage.Number) sLatest->IsRunning = false;
  }};
  const Task<> transition = DoTransitionAsync(animationParams, stage);
  while (isScreenUsable && !transition.done() && !stage.IsReplaced()) co_await nextFrame();
  if (!stage.IsReplaced()) co_await transition;
}

}  // namespace Tessarin
