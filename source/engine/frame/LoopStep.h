#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

namespace engine {

// The places where the engine's folders and the game attach their work to the loop. The steps of a frame run
// in this order. Each numbered comment opens a group; the first place of a group stands for the whole group.
enum class LoopPlace : std::uint8_t {
  Frame,

  // 1. What has come from outside since the last frame.
  Arrivals,
  TaskWaits,
  PostedWork,
  HttpAnswers,
  AssetLoads,
  ServiceAnswers,

  // 2. Input, which stays the same for the whole frame.
  Input,
  InputState,
  InputActions,
  PointerEvents,

  // 3. Runs as often as the fixed step fits into the game time that has passed.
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

  // 10. After this the frame counts as drawn.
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
  AssetDestruction,  // Comes later, because the last callbacks of scene objects still need their assets.
  Storage,

  // Called once, before the first scene (Loop::startUp).
  StartUpFrame,  // The game replaces the steps of the frame here.
  StartUp,
  StartUpBoot,

  // Called once at the end (Loop::shutDown), and between tests. Afterwards everything is as before the first
  // frame.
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

// Attaches a function with one line in a .cpp: static const LoopHook tick(LoopPlace::BehaviourTrees,
// &tickTrees);
class LoopHook {
 public:
  LoopHook(LoopPlace place, void (*callback)());
};

}  // namespace engine
