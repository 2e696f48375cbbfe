#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

using SceneContent = std::vector<std::unique_ptr<SceneObject>>;
// Single destroys everything but the objects that survive scene loads.
enum class LoadMode { Single, Additive };

// Trees of objects that were loaded together and are unloaded together. See Scenes.
class Scene : public Tracked {
 public:
  const std::string& name() const noexcept { return name_; }
  bool loaded() const noexcept { return state_ == State::Loaded; }

  // Adds the tree as the last root. When it is active, its components are created and enabled inside the
  // call.
  SceneObject& add(std::unique_ptr<SceneObject> tree);
  std::vector<SceneObject*> roots() const;

 private:
  friend class SceneObject;
  friend class Scenes;
  friend class Destruction;
  // While it is Ending, nothing in it becomes active any more.
  enum class State { Loading, Loaded, Unloading, Ending };

  explicit Scene(std::string name) : name_(std::move(name)) {}
  void place(SceneContent content);
  void finishLoading() noexcept {  // Does nothing if a callback has unloaded the scene meanwhile.
    if (state_ == State::Loading) state_ = State::Loaded;
  }
  bool beingUnloaded() const noexcept { return state_ >= State::Unloading; }

  std::string name_;
  State state_ = State::Loading;
  SceneContent roots_;
  std::optional<std::pair<SceneContent, LoadMode>> held_;  // Content that waits for Scenes::activate().
};

}  // namespace engine
