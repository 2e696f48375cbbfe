/*
 * Sets one side of a Label's Rectangle to the measure of its text and keeps the other side as it
 * is. validate() demands the Label, yet arrange() looks again and does nothing without one.
 */
#include "engine/canvas/TextFitter.h"

#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::TextFitter, engine::Component, engine::TextFitterFields>;

namespace engine {

void TextFitter::validate() {
  if (!object().find<Label>()) throw NotFoundError("there is no Label to fit");
}

void TextFitter::arrange() {
  const auto* label = object().find<Label>();
  if (!label) return;
  Rectangle& rectangle = label->rectangle();
  const Vec2 size = rectangle.size();
  // The height is asked for at the present width, so the width must be settled before this runs.
  if (axis_ == Axis::Vertical) return rectangle.setSize({size.x, label->preferredHeight(size.x)});
  // A rounded measure must not break the line.
  rectangle.setSize({std::ceil(label->preferredWidth()) + 1, size.y});
}

}  // namespace engine
