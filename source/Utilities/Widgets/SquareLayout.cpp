/*
 * Copies the leading side to the other after a change of the transform: 300 by 200 becomes 300 by
 * 300 when the width leads.
 */
#include "Utilities/Widgets/SquareLayout.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::SquareLayout, engine::Component, Tessarin::SquareLayoutFields>;

namespace Tessarin {

void SquareLayout::onUpdate() {
  if (!transform().changed()) return;
  // Cleared even without a Rectangle, so the search isn't repeated until the next change.
  transform().clearChanged();
  auto* rectangle = object().find<Rectangle>();
  if (!rectangle) return;
  const float side = _isHeightDrivenByWidth ? rectangle->size().x : rectangle->size().y;
  rectangle->setSize({side, side});
}

}  // namespace Tessarin
