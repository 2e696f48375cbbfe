#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

namespace engine {

// Where the engine's folders and the game hang their work on the loop. The steps of a frame run in this
// order; a line of comment opens each group, whose first place stands for the whole of it.
enum class LoopPlace : std::uint8_t {
  Frame,

  // 1. What came from outside since the last frame.
  Arrivals,
  TaskWaits,
  PostedWork,
  HttpAnswers,
  AssetLoads,
  ServiceAnswers,

  // 2. The same input for the whole frame.
  Input,
  InputState,
  InputActions,
  PointerEvents,

  // 3. As often as the fixed step fits into the game time that has passed.
  FixedSteps,
  ComponentFixedStep,
  Physics2DFixedStep,
  BodyMovement,
  Contacts,

  // 4.
  Update,
  Physics2DPreStep,
  MouseEvents,
  ComponentUpdate,

  // 5. and 6.
  BehaviourTrees,
  Tweens,

  // 7.
  Coroutines,
  Routines,
  Tasks,

  // 8.
  Animation,
  Timelines,
  Animators,
  NavigationAgents,

  // 9.
  LateUpdate,
  Physics2DLateStep,
  ComponentLateUpdate,
  TasksAfterLateUpdate,

  // 10. The frame counts as drawn.
  Drawing,
  RigCameras,
  VisibilityGroups,
  LayoutNotices,

  // 11.
  EndOfFrame,
  EndOfFrameWaits,
  TasksAtEndOfFrame,

  // 12.
  CleanUp,
  Destruction,
  AssetDestruction,  // The last callbacks of scene objects still find their assets.
  Storage,

  // Once, before the first scene (Loop::startUp).
  StartUpFrame,  // The game replaces the steps of the frame here.
  StartUp,
  StartUpBoot,

  // Once, at the end (Loop::shutDown), and between tests: everything as it was before the first frame.
  ShutDownScenes,
  ShutDownServices,
  ShutDownTasks,
  ShutDownStorage,
};

// A step of the frame: first its callbacks, then its parts.
struct LoopStep {
  LoopPlace type = LoopPlace::Frame;
  std::vector<std::function<void()>> callbacks;
  std::optional<std::vector<LoopStep>> parts;
};

// One line in a .cpp: static const LoopHook tick(LoopPlace::BehaviourTrees, &tickTrees);
class LoopHook {
 public:
  LoopHook(LoopPlace place, void (*callback)());
};

}  // namespace engine
