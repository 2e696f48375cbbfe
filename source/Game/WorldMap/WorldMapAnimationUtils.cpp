/*
 * Picks and plays the camera and node movements of the world map. CreateAnimationParams() turns
 * what has happened into a kind of transition, InitializeCameraPosition() puts the camera where
 * that kind begins, and DoAnimatedTransitionAsync() plays it with input disabled. A flag shared by
 * all callers keeps two transitions from overlapping. The steps of an unlock sequence run side by
 * side, each after its own delay, and check after it that their objects still exist.
 */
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

// Set and cleared only by DoAnimatedTransitionAsync(), and held for the whole length of a
// transition.
Static<bool> sIsTransitioning;

// The centre is passed as a value, so the step doesn't depend on the node still being there after
// the delay.
Task<> ZoomOutLater(MapCamera camera, Vec3 center, Sequence sequence) {
  co_await TaskUtils::WaitForSeconds(sequence->CameraZoomOutTriggerTime);
  if (!camera || !sequence) co_return;  // The map has gone.
  co_await camera->LookAtZoomOutAnimationAsync(center, sequence->CameraZoomOutAnimationCurve,
                                               sequence->CameraZoomOutDuration);
}
Task<> PanLater(MapCamera camera, Vec3 center, Sequence sequence) {
  co_await TaskUtils::WaitForSeconds(sequence->CameraPanTriggerTime);
  if (!camera || !sequence) co_return;
  co_await camera->LookAtAnimationAsync(center, sequence->CameraPanAnimationCurve,
                                        sequence->CameraPanDuration);
}
Task<> FillPathLater(Ref<PathBetweenNodes> path, Sequence sequence) {
  co_await TaskUtils::WaitForSeconds(sequence->PathFillTriggerTime);
  if (path && sequence)
    co_await path->DoAnimateUnlock(sequence->PathFillAnimationCurve, sequence->PathFillDuration);
}
Task<> ChangeNodeLater(Ref<Node> node, float delaySeconds) {
  co_await TaskUtils::WaitForSeconds(delaySeconds);
  if (node) co_await node->DoPlayTransitionAsync(false);
}

// All steps start together, each with a delay of its own.
Task<> DoUnlockMissionAnimationAsync(Params params, MapCamera camera, Sequence sequence) {
  // Without a mission to come from, the camera starts at the new one, and only the zoom-out and
  // the unlocking are played.
  const Ref<Node> first = params.InitialCenteredNode ? params.InitialCenteredNode : params.FinalCenteredNode;
  camera->LookAtZoomedIn(first->GetCenterPoint());
  std::vector<Task<>> steps{ZoomOutLater(camera, first->GetCenterPoint(), sequence)};
  if (params.InitialCenteredNode) {
    steps.push_back(ChangeNodeLater(params.InitialCenteredNode, sequence->NodeCompleteTriggerTime));
    if (params.PathBetweenNodes) steps.push_back(FillPathLater(params.PathBetweenNodes, sequence));
    // The camera follows one curve at a time, so a pan that starts during the zoom-out replaces
    // it. With a zoom-out from second 1 to 3 and a pan at second 2, the pan takes over halfway and
    // itself rises to the usual height.
    steps.push_back(PanLater(camera, params.FinalCenteredNode->GetCenterPoint(), sequence));
  }
  steps.push_back(ChangeNodeLater(params.FinalCenteredNode, sequence->NodeUnlockTriggerTime));
  // They are already running, so this lasts as long as the longest: steps that end after 1, 3 and
  // 2 seconds take 3 together.
  for (const Task<>& step : steps) co_await step;
}

Task<> DoTransitionAsync(Params params, MapCamera camera, Sequence sequence) {
  const Ref<Node> node = params.FinalCenteredNode;
  if (!node) co_return;
  const Vec3 center = node->GetCenterPoint();
  switch (params.TransitionType) {
    case Type::None: break;
    case Type::Startup: camera->LookAtZoomedOut(center); break;
    case Type::ChapterSwap: co_await camera->LookAtAnimationAsync(center); break;
    case Type::ReturnFromMission:
      // Started but not awaited: the clip plays during the zoom, and the transition ends with the
      // camera even if the clip is longer.
      Catch(node->DoPlayTransitionAsync(false));
      camera->LookAtZoomedIn(center);
      co_await camera->LookAtZoomOutAnimationAsync(center);
      break;
    case Type::EnterMission:
      Catch(node->DoPlayTransitionAsync(true));
      co_await camera->LookAtZoomInAnimationAsync(center);
      break;
    case Type::UnlockNewMission: co_await DoUnlockMissionAnimationAsync(params, camera, sequence); break;
    case Type::CompletedChapter:
      camera->LookAtZoomedIn(center);
      co_await camera->LookAtZoomOutAnimationAsync(center);
      // Here the node changes only once the zoom-out is over, and it may have gone in the
      // meantime.
      if (node) co_await node->DoPlayTransitionAsync(false);
      break;
  }
}

}  // namespace

// The order of the cases decides. Coming back with a completed chapter wins over a newly unlocked
// mission, which then isn't shown by this transition. A new mission without one to return from
// still gives UnlockNewMission, with no initial node.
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
  // No node at all: the type stays None, and DoTransitionAsync() returns at once.
  return {};
}

// Each position is the one from which the matching transition starts, so the camera doesn't jump
// when it begins. A chapter swap pans from wherever the camera is, so nothing is set for it.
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
      // CreateAnimationParams() gives an initial node only for an unlock, so the other two kinds
      // start at their final node.
      return cameraController->LookAtZoomedIn(start ? start->GetCenterPoint() : end);
    }
    case Type::ChapterSwap:
    case Type::None: break;
  }
}

Task<> WorldMapAnimationUtils::DoAnimatedTransitionAsync(
    AnimationParams animationParams, Ref<WorldMapCameraController> cameraController,
    Ref<const WorldMapMissionUnlockSequenceConfiguration> unlockSequenceConfig) {
  if (animationParams.TransitionType == Type::ChapterSwap) {
    while (cameraController && *sIsTransitioning) co_await nextFrame();
    // By now the player may have gone on to yet another chapter.
    if (!animationParams.FinalCenteredNode || !animationParams.FinalCenteredNode->IsFocused()) co_return;
  }
  // Checked again because the camera may have gone during the wait. Nothing suspends between this
  // check and the setting of the flag, so two callers can't both pass.
  if (!cameraController || *sIsTransitioning) co_return;
  *sIsTransitioning = true;
  UIInputUtils::RequestDisableInput();
  cameraController->RequestDisableInput();
  // Also when the map goes in the middle of it.
  const OnExit end{[&] {
    UIInputUtils::RequestEnableInput();
    // The camera may have been destroyed during the transition, while the general input request
    // must be taken back regardless.
    if (cameraController) cameraController->RequestEnableInput();
    *sIsTransitioning = false;
  }};
  // Awaited here, not returned, so that the guard above lives until the last step is done.
  co_await DoTransitionAsync(animationParams, cameraController, unlockSequenceConfig);
}

}  // namespace Tessarin
