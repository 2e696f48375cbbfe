#pragma once
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class Component;
class Scene;
class SceneObject;

// Carries out, at the end of the frame, what destroy() and the unloading of scenes have asked for. It does so
// for everything together: first come onDisabled and onDestroyed, parents first; then coroutines end and
// every Ref reads null; then the memory is freed. What these callbacks destroy in turn is freed one frame
// later.
class Destruction {
 public:
  static void add(Component& component);
  static void add(SceneObject& object);
  static void add(Scene& scene);
  static bool pending() noexcept { return !components_.empty() || !objects_.empty() || !scenes_.empty(); }

  static void run();  // Must not be called while game code is running.

  // For an object that was moved below one whose destruction has begun. It is destroyed together with that
  // one.
  static void include(SceneObject& top);

 private:
  static void begin(Component& component);
  static void begin(SceneObject& object);
  static void callDestroyed(Component& component);
  static void freeMemory();

  // Waiting for the end of the frame.
  static inline std::vector<Ref<Component>> components_;
  static inline std::vector<Ref<SceneObject>> objects_;
  static inline std::vector<Ref<Scene>> scenes_;
  // Being destroyed now. More may be added while callbacks and clean-up code run.
  static inline std::vector<Component*> endingComponents_;
  static inline std::vector<SceneObject*> endingObjects_;
};

}  // namespace engine
