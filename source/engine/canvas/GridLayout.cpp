#include "engine/canvas/GridLayout.h"

#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/Rectangle.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::GridLayout, engine::Component, engine::GridLayoutFields>;

namespace engine {

int GridLayout::cellsPerLine() const {
  if (constraint != GridConstraint::Flexible) return std::max(constraintCount, 1);
  constexpr float rounding = 1e-3f;
  const float width = padding.inside(Rectangle::of(object()).rect()).width;
  return std::max(toInt((width + spacing.x + rounding) / (cellSize.x + spacing.x)), 1);
}

Vec2 GridLayout::blockSize(int childCount, int perLine) const {
  if (childCount == 0) return {};
  const auto across = static_cast<float>(std::min(childCount, perLine));
  const float lines = std::ceil(static_cast<float>(childCount) / static_cast<float>(perLine));
  const Vec2 cells = constraint == GridConstraint::Rows ? Vec2{lines, across} : Vec2{across, lines};
  return scaled(cells, cellSize + spacing) - spacing;
}

void GridLayout::arrange() {
  Rectangle& own = Rectangle::of(object());
  const std::vector<Rectangle*> children = LayoutElement::arrangedChildrenOf(object());
  const bool fillsColumns = constraint == GridConstraint::Rows;
  const int perLine = cellsPerLine();
  const Vec2 block = blockSize(static_cast<int>(children.size()), perLine);
  if (fitsContent) {
    const Vec2 needed = block + padding.size();
    own.setSize(fillsColumns ? Vec2{needed.x, own.size().y} : Vec2{own.size().x, needed.y});
  }

  const Vec2 alignment = fractionOf(align);
  const Vec2 topLeft = padding.inside(own.rect()).pointAt(alignment) + scaled(block, Vec2{0, 1} - alignment);
  const int count = static_cast<int>(children.size()), lines = (count + perLine - 1) / perLine;
  const auto missing = static_cast<float>(lines > 1 ? lines * perLine - count : 0);
  const Vec2 indentOfLastLine =
      fillsColumns ? Vec2{0, (alignment.y - 1) * missing} : Vec2{alignment.x * missing, 0};
  for (int index = 0; Rectangle * child : children) {
    const int line = index / perLine, inLine = index % perLine;
    const int column = fillsColumns ? line : inLine, row = fillsColumns ? inLine : line;
    const Vec2 cells = Vec2{static_cast<float>(column), -static_cast<float>(row)} +
                       (line == lines - 1 ? indentOfLastLine : Vec2());
    const Vec2 offset = scaled(cellSize + spacing, cells);
    child->setSize(cellSize);
    arrangeOwn(child->object());
    child->moveBy(topLeft + offset + Vec2{cellSize.x, -cellSize.y} / 2 - child->rectInParent().center());
    ++index;
  }
}

}  // namespace engine
