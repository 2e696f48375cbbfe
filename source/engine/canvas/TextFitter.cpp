#include "engine/canvas/TextFitter.h"

#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::TextFitter, engine::Component>;

namespace engine {

void TextFitter::validate() {
  if (!object().find<Label>()) throw NotFoundError("there is no Label to fit");
}

void TextFitter::arrange() {
  const auto* label = object().find<Label>();
  if (!label) return;
  Rectangle& rectangle = label->rectangle();
  const float width = rectangle.size().x;
  rectangle.setSize({width, label->preferredHeight(width)});
}

}  // namespace engine
