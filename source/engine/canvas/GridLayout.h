#pragma once
#include "engine/canvas/LinearLayout.h"

namespace engine {

// Flexible makes as many columns as fit into the width.
enum class GridConstraint : std::uint8_t { Flexible, Columns, Rows };

struct GridLayoutFields {
  Vec2 cellSize{100, 100};
  Vec2 spacing;
  Padding padding;
  GridConstraint constraint = GridConstraint::Flexible;
  std::int32_t constraintCount = 2;
  // Where the block of cells stands in the rectangle, and a last line that isn't full within the block.
  Alignment align = Alignment::TopLeft;
  bool fitsContent = false;  // Its own rectangle grows in the direction in which lines are added.
};

// Gives the active children of its object the size of a cell, and puts them in rows from the top left. With a fixed
// number of rows it fills one column after the other instead.
class GridLayout : public Layout, public GridLayoutFields {
 protected:
  void arrange() override;
  bool arrangesChildren() const override { return true; }

 private:
  int cellsPerLine() const;
  Vec2 blockSize(int childCount, int perLine) const;
};

}  // namespace engine
