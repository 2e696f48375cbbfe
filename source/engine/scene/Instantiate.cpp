/*
 * Copies an object with its components and children, and puts the copy below a parent or into the
 * active scene. The tree is built first, while a map records which copy stands for which original.
 * The fields follow, with the map to redirect references inside the tree, and only the finished
 * copy is placed.
 */
#include "engine/scene/Instantiate.h"

#include "engine/reflection/References.h"
#include "engine/reflection/Registry.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

class TreeCopy : private reflect::ReferenceCopier {
 public:
  // First all objects and components, then the fields, which may refer to any of them.
  std::unique_ptr<SceneObject> make(const SceneObject& original) {
    auto copy = copyObject(original);
    // Needs the whole tree: a field of the first component may refer to the last child, whose copy
    // must be in the map by now.
    for (const auto& [from, to] : components_) reflect::copyFields(*to, *from, this);
    return copy;
  }

  // Null means that the original lies outside the copied tree.
  Tracked* copyOf(const Tracked& original) override {
    const auto copy = copies_.find(&original);
    return copy == copies_.end() ? nullptr : copy->second;
  }

 private:
  std::unique_ptr<SceneObject> copyObject(const SceneObject& original) {
    auto copy = std::make_unique<SceneObject>(original.name());
    copy->setLayer(original.layer());
    copy->setActive(original.activeSelf());
    copy->transform().setLocalPosition(original.transform().localPosition());
    copy->transform().setLocalRotation(original.transform().localRotation());
    copy->transform().setLocalScale(original.transform().localScale());
    copies_[&original] = copy.get();
    // A transform is no component, so the loop below would not record it, yet fields may refer to
    // it.
    copies_[&original.transform()] = &copy->transform();
    for (const Component* component : original.findAll<Component>()) {
      // Created from the original's actual class, because the static type here is only Component.
      Component& added = copy->add(reflect::create<Component>(reflect::classOf(*component)));
      added.setEnabled(component->enabled());
      copies_[component] = &added;
      components_.emplace_back(component, &added);
    }
    for (const SceneObject* child : original.children()) copy->addChild(copyObject(*child));
    return copy;
  }

  std::vector<std::pair<const Component*, Component*>> components_;
  std::unordered_map<const Tracked*, Tracked*> copies_;
};

SceneObject& place(std::unique_ptr<SceneObject> copy, SceneObject* parent) {
  // Only the top object is renamed. A copy of a copy gets the ending twice, as in
  // "Crate(Clone)(Clone)".
  copy->setName(copy->name() + "(Clone)");
  return parent ? parent->addChild(std::move(copy)) : Scenes::active().add(std::move(copy));
}

}  // namespace

SceneObject& instantiate(const SceneObject& original, SceneObject* parent) {
  return place(TreeCopy().make(original), parent);
}

Component& instantiate(const Component& original, SceneObject* parent) {
  // Kept in a variable because its map is still needed after make().
  TreeCopy tree;
  auto copy = tree.make(original.object());
  // The whole object is copied, not just this component. The lookup succeeds because make()
  // recorded each component of that object, and the cast holds because a component's entry is a
  // component.
  auto& component = static_cast<Component&>(*tree.copyOf(original));
  place(std::move(copy), parent);
  return component;
}

}  // namespace engine
