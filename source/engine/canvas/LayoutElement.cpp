#include "engine/canvas/LayoutElement.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::LayoutElement, engine::Component, engine::LayoutElementFields>;

namespace engine {

LayoutElementFields LayoutElement::of(const SceneObject& object) {
  const auto* element = object.find<LayoutElement>();
  if (!element || !element->enabled()) return {};
  return static_cast<const LayoutElementFields&>(*element);
}

std::vector<Rectangle*> LayoutElement::arrangedChildrenOf(const SceneObject& parent) {
  std::vector<Rectangle*> children;
  for (SceneObject* child : parent.children())
    if (child->activeSelf() && !of(*child).ignored) children.push_back(&Rectangle::of(*child));
  return children;
}

}  // namespace engine
