/*
 * Collects requests for destruction during the frame and carries them out together at its end.
 * Objects and the roots of ending scenes are marked with everything below them, get their last
 * callbacks, and only then lose their references and memory. The `ending_` flags keep anything
 * from being handled twice when requests overlap.
 */
#include "engine/scene/Destruction.h"

#include "engine/scene/FrameCalls.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

const LoopHook atFrameEnd(LoopPlace::Destruction, &Destruction::run);

int depth(const SceneObject& object) { return object.parent() ? depth(*object.parent()) + 1 : 0; }

}  // namespace

void Destruction::add(Component& component) { components_.emplace_back(&component); }
void Destruction::add(SceneObject& object) { objects_.emplace_back(&object); }
void Destruction::add(Scene& scene) { scenes_.emplace_back(&scene); }

void Destruction::run() {
  if (!pending()) return;
  // Emptying the lists first lets the callbacks below add new requests, which wait for the next
  // run.
  const auto components = std::exchange(components_, {});
  const auto objects = std::exchange(objects_, {});
  const auto scenes = std::exchange(scenes_, {});

  // Sorted so that a parent comes before its children, whatever the order of the requests. A child
  // that was asked for separately is then already marked by its parent's turn.
  std::multimap<int, SceneObject*> byDepth;
  for (const Ref<SceneObject>& object : objects)
    if (object) byDepth.emplace(depth(*object), object.get());
  for (const Ref<Scene>& scene : scenes) {
    scene->state_ = Scene::State::Ending;
    for (const auto& root : scene->roots_) byDepth.emplace(0, root.get());
  }
  for (const auto& [_, object] : byDepth) include(*object);
  for (const Ref<Component>& component : components) {
    if (!component || component->ending_) continue;
    begin(*component);
    callDestroyed(*component);
  }
  // Goes by index and asks for the size each time, because ending a life may add components and
  // move the vector's storage.
  for (std::size_t i = 0; i < endingComponents_.size(); ++i) endingComponents_[i]->endLife();
  for (SceneObject* object : endingObjects_) object->expireAll();
  freeMemory();
  for (const Ref<Scene>& scene : scenes) Scenes::forget(*scene);
}

void Destruction::include(SceneObject& top) {
  const std::size_t first = endingComponents_.size();
  begin(top);
  const std::size_t end = endingComponents_.size();  // the callbacks may include more, which have their own
  // With `ending_` set, the components no longer count as active, so this makes their onDisabled
  // calls, before any onDestroyed of this tree.
  SceneObject::settle({{&top}});
  for (std::size_t i = first; i < end; ++i) callDestroyed(*endingComponents_[i]);
}

void Destruction::begin(SceneObject& object) {
  if (std::exchange(object.ending_, true)) return;
  endingObjects_.push_back(&object);
  for (const auto& component : object.components_) begin(*component);
  for (const auto& child : object.children_) begin(*child);
}

void Destruction::begin(Component& component) {
  if (!std::exchange(component.ending_, true)) endingComponents_.push_back(&component);
}

void Destruction::callDestroyed(Component& component) {
  component.settle();  // nothing to do, unless a call that switches it off is still under way
  if (component.created_) component.call("onDestroyed", &Component::onDestroyed);
}

void Destruction::freeMemory() {
  // Must come before anything is freed, since it reads `ending_` through plain pointers to the
  // components.
  FrameCalls::forgetEnding();
  std::vector<Owned<Component>> components;
  for (const Component* component : endingComponents_) {
    // Its object owns it and frees it along with itself.
    if (component->object_->ending_) continue;
    auto& all = component->object_->components_;
    const auto place = std::ranges::find(all, component, &Owned<Component>::get);
    components.push_back(std::move(*place));
    all.erase(place);
  }
  SceneContent objects;
  for (const SceneObject* object : endingObjects_) {
    const bool isTaken = !object->parent_ && !object->scene_;
    // Skips objects that an earlier turn of this loop has moved out, and those that are freed with
    // their parent.
    if (isTaken || (object->parent_ && object->parent_->ending_)) continue;
    SceneContent& siblings = object->siblings();
    // Takes all ending siblings at once, and erases the emptied places only after the loop.
    for (auto& sibling : siblings) {
      if (!sibling->ending_) continue;
      sibling->parent_ = nullptr;
      sibling->scene_ = nullptr;
      objects.push_back(std::move(sibling));
    }
    std::erase(siblings, nullptr);
  }
  // The components and objects moved out above are freed on return, when these lists no longer
  // point to them.
  endingComponents_.clear();
  endingObjects_.clear();
}

}  // namespace engine
