#include "engine/scene/SceneObject.h"

#include "engine/scene/Destruction.h"
#include "engine/scene/PlaceWatcher.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Unicode.h"

namespace engine {
namespace {

int lastObjectId = 0;
// Resets the numbers, so that a run gives the same ones whatever has run in the process before it.
const LoopHook restartObjectIds(LoopPlace::ShutDownStorage, [] { lastObjectId = 0; });

}  // namespace

SceneObject::SceneObject(std::string name) : name_(std::move(name)), id_(++lastObjectId) {}

SceneObject::~SceneObject() {
  for (const auto& component : components_) component->endLife();  // clean-up code still finds the children
}

SceneObject& SceneObject::create(std::string name) {
  return Scenes::active().add(std::make_unique<SceneObject>(std::move(name)));
}

void SceneObject::setLayer(int layer) {
  if (layer < 0 || layer > 31) throw ArgumentError("there is no layer " + std::to_string(layer));
  layer_ = layer;
  tellWatchers();
}

void SceneObject::watch(PlaceWatcher& watcher) {
  for (SceneObject* each = this; each; each = each->parent_) each->watchers_.push_back(&watcher);
}

void SceneObject::unwatch(PlaceWatcher& watcher) {
  for (SceneObject* each = this; each; each = each->parent_) std::erase(each->watchers_, &watcher);
}

void SceneObject::tellWatchers() const {
  for (PlaceWatcher* watcher : watchers_) watcher->onPlaceChanged();
}

// ---- On and off

void SceneObject::setActive(bool active) {
  activeSelf_ = active;
  settle({{this}});
}

// The whole tree is switched before the first callback, because callbacks may look at the tree and switch
// parts of it again.
void SceneObject::settle(std::span<SceneObject* const> tops) {
  std::vector<Component*> affected;
  for (SceneObject* top : tops) top->spreadActive(affected);
  for (Component* component : affected) component->settle();
}

void SceneObject::placed(std::span<SceneObject* const> tops) {
  settle(tops);
  for (SceneObject* top : tops)
    if (!top->ending_ && top->standsInEndingPlace()) Destruction::include(*top);
}

bool SceneObject::standsInEndingPlace() const noexcept {
  return parent_ ? parent_->ending_ : scene_ && scene_->state_ == Scene::State::Ending;
}

void SceneObject::spreadActive(std::vector<Component*>& affected) {
  const bool isPlaced = parent_ ? parent_->active_ : scene_ && !standsInEndingPlace();
  const bool active = isPlaced && activeSelf_ && !ending_;
  if (active == active_) return;
  active_ = active;
  for (const auto& component : components_) affected.push_back(component.get());
  for (const auto& child : children_) child->spreadActive(affected);
}

// ---- The tree

std::vector<SceneObject*> SceneObject::children() const {
  std::vector<SceneObject*> children;
  for (const auto& child : children_) children.push_back(child.get());
  return children;
}

SceneObject& SceneObject::child(int index) const {
  if (index < 0 || index >= childCount())
    throw ArgumentError("\"" + name_ + "\" has no child " + std::to_string(index));
  return *children_[static_cast<std::size_t>(index)];
}

SceneObject::Siblings& SceneObject::siblings() const { return parent_ ? parent_->children_ : scene_->roots_; }

void SceneObject::requireOwner(const char* what) const {
  if (!parent_ && !scene_)
    throw StateError(std::string(what) + " of \"" + name_ + "\", which stands in no scene");
}

int SceneObject::index() const {
  if (!parent_ && !scene_) return 0;
  const auto isThis = [this](const auto& sibling) { return sibling.get() == this; };
  return static_cast<int>(std::ranges::find_if(siblings(), isThis) - siblings().begin());
}

void SceneObject::setIndex(int index) {
  requireOwner("setIndex");
  Siblings& all = siblings();
  const auto from = all.begin() + this->index();
  const auto to = all.begin() + std::clamp(index, 0, static_cast<int>(all.size()) - 1);
  from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
}

SceneObject& SceneObject::addChild(std::string name) {
  return addChild(std::make_unique<SceneObject>(std::move(name)));
}

SceneObject& SceneObject::addChild(std::unique_ptr<SceneObject> tree) {
  SceneObject& child = *tree;
  child.parent_ = this;
  children_.push_back(std::move(tree));
  if (scene()) child.tellOfParent(Keep::Local);
  placed({{&child}});
  return child;
}

void SceneObject::setParent(SceneObject* parent, Keep keep) {
  if (parent == parent_) return;
  requireOwner("setParent");
  Scene* const scene = this->scene();
  if (parent ? !parent->scene() != !scene : !scene)
    throw StateError("\"" + name_ + "\" can't leave its tree for one that stands in no scene");
  for (const SceneObject* above = parent; above; above = above->parent_)
    if (above == this) throw ArgumentError("\"" + name_ + "\" can't stand below itself");
  move(parent, parent ? nullptr : scene, keep);
}

Scene* SceneObject::scene() const noexcept {
  const SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  return root->scene_;
}

void SceneObject::moveTo(Scene& scene) {
  requireOwner("moveTo");
  if (scene.beingUnloaded())
    throw StateError("\"" + name_ + "\" can't move to a scene that is being unloaded");
  if (scene_ != &scene) move(nullptr, &scene, Keep::World);
}

void SceneObject::surviveSceneLoads() {
  if (!scene_) throw StateError("\"" + name_ + "\" can't survive scene loads: it is no root of a scene");
  if (scene_ != &Scenes::survivors()) move(nullptr, &Scenes::survivors(), Keep::World);
}

void SceneObject::move(SceneObject* parent, Scene* scene, Keep keep) {
  const Vec3 position = transform_.position();
  const Quaternion rotation = transform_.rotation();
  const Vec3 scale = transform_.scale();

  Siblings& from = siblings();
  const auto place = from.begin() + index();
  std::unique_ptr<SceneObject> self = std::move(*place);
  from.erase(place);
  for (PlaceWatcher* watcher : watchers_) {
    if (parent_) parent_->unwatch(*watcher);
    if (parent) parent->watch(*watcher);
  }
  parent_ = parent;
  scene_ = scene;
  siblings().push_back(std::move(self));

  for (PlaceWatcher* watcher : watchers_) watcher->onAncestorsChanged();
  transform_.markChanged();
  if (keep == Keep::World) {
    transform_.setPosition(position);
    transform_.setRotation(rotation);
    transform_.setScale(scale);
  }
  if (this->scene()) tellOfParent(keep);
  placed({{this}});
}

void SceneObject::tellOfParent(Keep keep) {
  for (std::size_t i = 0; i < components_.size(); ++i)  // a callback may add another
    components_[i]->call("onParentChanged", &Component::onParentChanged, keep);
}

void SceneObject::destroy() {
  requireOwner("destroy");
  if (std::exchange(condemned_, true)) return;
  Destruction::add(*this);
}

bool SceneObject::beingDestroyed() const noexcept {
  if (condemned_) return true;
  return parent_ ? parent_->beingDestroyed() : scene_ && scene_->beingUnloaded();
}

// ---- Components

Component& SceneObject::add(std::unique_ptr<Component> component) {
  Component& added = *component;
  added.object_ = this;
  components_.emplace_back(component.release());
  if (active_) added.settle();
  return added;
}

void SceneObject::validate() {
  for (Component* component : findAllBelow<Component>(Search::All))
    component->call("validate", &Component::validate);
}

bool SceneObject::showOwn(Finder& finder) const {
  return std::ranges::any_of(components_, [&](const auto& component) { return finder.see(*component); });
}

bool SceneObject::showBelow(Search search, Finder& finder) const {
  if (search == Search::Active)
    for (const SceneObject* above = this; above; above = above->parent_)
      if (!above->activeSelf_) return false;
  return showTree(search, finder);
}

bool SceneObject::showTree(Search search, Finder& finder) const {
  if (showOwn(finder)) return true;
  return std::ranges::any_of(children_, [&](const auto& child) {
    return (search == Search::All || child->activeSelf_) && child->showTree(search, finder);
  });
}

// ---- Names

SceneObject* SceneObject::findChild(std::string_view name, Letters letters) const {
  const auto hasName = [&](const SceneObject& object) {
    return letters == Letters::Exact ? object.name_ == name : equalsIgnoringCase(object.name_, name);
  };
  for (const auto& child : children_) {
    if (hasName(*child)) return child.get();
    if (SceneObject* found = child->findChild(name, letters)) return found;
  }
  return nullptr;
}

SceneObject* SceneObject::childAt(std::string_view path) const {
  const std::string_view name = path.substr(0, path.find('/'));
  const auto child = std::ranges::find(children_, name, [](const auto& each) { return each->name(); });
  if (child == children_.end()) return nullptr;
  return name.size() == path.size() ? child->get() : (*child)->childAt(path.substr(name.size() + 1));
}

}  // namespace engine
