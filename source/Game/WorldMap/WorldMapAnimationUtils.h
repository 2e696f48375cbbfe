#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"

namespace Tessarin {

class Node;
class PathBetweenNodes;
class WorldMapCameraController;

// How the world map moves when it opens, when another chapter is shown, and when the player enters or leaves a mission.
// Only one transition runs at a time, and touches do nothing meanwhile.
struct WorldMapAnimationUtils {
  enum class TransitionType {
    Startup,
    ChapterSwap,
    ReturnFromMission,  // Also from a mission's set-up.
    EnterMission,
    UnlockNewMission,
    None,
    CompletedChapter
  };

  struct AnimationParams {
    Ref<Node> InitialCenteredNode;  // Where the camera comes from, when a mission is unlocked.
    Ref<Node> FinalCenteredNode;
    Ref<Tessarin::PathBetweenNodes> PathBetweenNodes;  // May be null.
    WorldMapAnimationUtils::TransitionType TransitionType = TransitionType::None;
  };

  // What the map plays when it opens.
  static AnimationParams CreateAnimationParams(Ref<Node> returningFromNode, Ref<Node> newlyUnlockedNode,
                                               Ref<Node> focusedNode, Ref<PathBetweenNodes> pathBetweenNodes,
                                               bool hasCompletedChapter);
  static void InitializeCameraPosition(const AnimationParams& animationParams,
                                       const Ref<WorldMapCameraController>& cameraController);

  // One that is asked for during another ends at once. Only the way to another chapter waits for its turn, or the camera
  // would stay where there is no mission.
  static Task<> DoAnimatedTransitionAsync(
      AnimationParams animationParams, Ref<WorldMapCameraController> cameraController,
      Ref<const WorldMapMissionUnlockSequenceConfiguration> unlockSequenceConfig);
};

}  // namespace Tessarin
