#include "engine/scene/Scenes.h"

#include "engine/scene/Destruction.h"

namespace engine {

const LoopHook Scenes::atShutDown(LoopPlace::ShutDownScenes, &Scenes::shutDown);

void Scenes::checkMayLoad(const std::string& name, LoadMode mode) {
  if (mode == LoadMode::Single && Component::callsUnderWay_ > 0)
    throw StateError("the scene \"" + name + "\" can't replace all others while a component is called");
}

Scene& Scenes::load(std::string name, SceneContent content, LoadMode mode) {
  checkMayLoad(name, mode);
  Scene& scene = hold(std::move(name), std::move(content), mode);
  activate(scene);
  return scene;
}

Scene& Scenes::hold(std::string name, SceneContent content, LoadMode mode) {
  Scene& scene = add(std::move(name));
  scene.held_.emplace(std::move(content), mode);
  return scene;
}

void Scenes::activate(Scene& scene) {
  if (!scene.held_ || scene.state_ == Scene::State::Unloading) return;
  checkMayLoad(scene.name(), scene.held_->second);
  auto [content, mode] = *std::exchange(scene.held_, std::nullopt);
  open(scene, mode);
  if (mode == LoadMode::Single) Destruction::run();  // the old components go before the new ones come
  scene.place(std::move(content));
  scene.finishLoading();
}

Scene& Scenes::loadEmpty(LoadMode mode) {
  Scene& scene = add("Empty");
  open(scene, mode);
  scene.finishLoading();
  return scene;
}

Scene& Scenes::add(std::string name) {
  Scene& scene = *all_.emplace_back(new Scene(std::move(name)));
  if (shuttingDown_) scene.state_ = Scene::State::Ending;
  return scene;
}

void Scenes::open(Scene& scene, LoadMode mode) {
  if (mode == LoadMode::Single || !active_) active_ = &scene;
  if (mode == LoadMode::Single)
    for (const auto& other : all_)
      if (other.get() != &scene && other.get() != survivors_) unload(*other);
}

void Scenes::unload(Scene& scene) {
  if (scene.beingUnloaded()) return;
  scene.state_ = Scene::State::Unloading;
  Destruction::add(scene);
  if (active_ != &scene) return;
  const auto others = loaded();
  active_ = others.empty() ? nullptr : others.front();
}

int Scenes::count() { return static_cast<int>(loaded().size()); }

std::vector<Scene*> Scenes::loaded() {
  std::vector<Scene*> loaded;
  for (const auto& scene : all_)
    if (scene->loaded() && scene.get() != survivors_) loaded.push_back(scene.get());
  return loaded;
}

Scene& Scenes::active() { return active_ ? *active_ : loadEmpty(LoadMode::Additive); }

bool Scenes::setActive(const Ref<Scene>& scene) {
  if (!scene) throw ArgumentError("there is no such scene to make active");
  if (scene->loaded()) active_ = scene.get();
  return scene->loaded();
}

Scene& Scenes::survivors() {
  if (!survivors_) {
    survivors_ = &add("Survivors");
    survivors_->finishLoading();
  }
  return *survivors_;
}

void Scenes::forget(const Scene& scene) {
  if (active_ == &scene) active_ = nullptr;
  if (survivors_ == &scene) survivors_ = nullptr;
  const auto place = std::ranges::find(all_, &scene, &std::unique_ptr<Scene>::get);
  const std::unique_ptr<Scene> ended = std::move(*place);
  all_.erase(place);
}

void Scenes::shutDown() {
  shuttingDown_ = true;
  for (const auto& scene : all_) unload(*scene);
  Destruction::run();
  all_.clear();  // what the last callbacks opened
  active_ = survivors_ = nullptr;
  shuttingDown_ = false;
}

void Scenes::show(Search search, Finder& finder) {
  for (const auto& scene : all_)
    for (const auto& root : scene->roots_)
      if (root->showBelow(search, finder)) return;
}

}  // namespace engine
