#pragma once
#include "engine/display/Brush.h"

namespace engine {

class Camera;

// What a camera sees between (0, 0) and `size` of a picture whose y goes up: what lies flat, lines, shadows, then
// what stands, from back to front. There is no depth for each pixel, so of two solids that cut through each other one
// is drawn whole. Rain comes last. `light` multiplies the colours of solids that don't glow.
//
// It reads the scenes only while it is made. Afterwards several threads may paint it at once, each some of its rows.
class WorldPicture {
 public:
  WorldPicture(const Camera& camera, Vec2 size, Color light = Color::white);

  struct Rows {
    float from = 0, to = 0;
  };
  void paint(const Brush& brush, Rows rows) const;

  struct Layer {
    Rows reach;
    std::function<void(const Brush&, Rows)> paint;
  };

 private:
  std::vector<Layer> layers_;  // The first lies at the bottom.
};

}  // namespace engine
