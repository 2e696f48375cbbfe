#pragma once
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class Component;
class Scene;
class SceneObject;

// Carries out at the end of the frame what destroy() and the unloading of scenes asked for. For all of it
// together: first onDisabled and onDestroyed, parents first; then coroutines end and every Ref reads null;
// then the memory goes. What these callbacks destroy in turn goes a frame later.
class Destruction {
 public:
  static void add(Component& component);
  static void add(SceneObject& object);
  static void add(Scene& scene);
  static bool pending() noexcept { return !components_.empty() || !objects_.empty() || !scenes_.empty(); }

  static void run();  // Must not be called while game code is running.

  // The object was moved below one whose end has begun, and shares it.
  static void include(SceneObject& top);

 private:
  static void begin(Component& component);
  static void begin(SceneObject& object);
  static void callDestroyed(Component& component);
  static void freeMemory();

  // What waits for the end of the frame.
  static inline std::vector<Ref<Component>> components_;
  static inline std::vector<Ref<SceneObject>> objects_;
  static inline std::vector<Ref<Scene>> scenes_;
  // Those whose end has begun. More may come while callbacks and clean-up code run.
  static inline std::vector<Component*> endingComponents_;
  static inline std::vector<SceneObject*> endingObjects_;
};

}  // namespace engine
