#pragma once
#include "engine/frame/LoopStep.h"
#include "engine/scene/Scene.h"

namespace engine {

// All scenes. One of them is active: new objects are created there. When no other scene is loaded, that is
// the built-in scene "Empty".
class Scenes {
 public:
  // Puts the content into a new scene and makes the callbacks of its components; then the scene counts as
  // loaded. Only the loader calls this, in its step of the frame, because a single load destroys the old
  // objects inside the call.
  static Scene& load(std::string name, SceneContent content, LoadMode mode);
  // Loads in two steps. Until the scene is activated it doesn't count as loaded, its objects are not in it,
  // and no callbacks are made. Activating any other scene does nothing.
  static Scene& hold(std::string name, SceneContent content, LoadMode mode);
  static void activate(Scene& scene);
  // Loads the scene "Empty", at any time. What a single load destroys stays until the end of the frame.
  static Scene& loadEmpty(LoadMode mode);

  // At once, the scene no longer counts as loaded, and another scene becomes active. At the end of the frame
  // its objects are destroyed, and every Ref to it reads null.
  static void unload(Scene& scene);

  static int count();                   // The number of loaded scenes.
  static std::vector<Scene*> loaded();  // In the order in which they were loaded.
  static Scene& active();
  // Returns false when the scene isn't loaded, and throws for null.
  static bool setActive(const Ref<Scene>& scene);

  // Searches all scenes, including surviving objects. See SceneObject::findBelow().
  template <class T>
  static T* find(Search search = Search::Active) {
    FindFirst<T> finder;
    show(search, finder);
    return finder.found;
  }
  template <class T>
  static std::vector<T*> findAll(Search search = Search::Active) {
    FindAll<T> finder;
    show(search, finder);
    return finder.found;
  }

 private:
  friend class Destruction;
  friend class SceneObject;

  static Scene& add(std::string name);
  static void open(Scene& scene, LoadMode mode);
  static void checkMayLoad(const std::string& name, LoadMode mode);
  static Scene& survivors();
  static void forget(const Scene& scene);
  static void shutDown();
  static void show(Search search, Finder& finder);
  static const LoopHook atShutDown;

  static inline std::vector<std::unique_ptr<Scene>> all_;
  static inline Scene* active_ = nullptr;
  static inline Scene* survivors_ = nullptr;
  static inline bool shuttingDown_ = false;  // While it is true, new components get no callbacks.
};

}  // namespace engine
