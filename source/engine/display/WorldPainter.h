#pragma once
#include "engine/display/Brush.h"

namespace engine {

class Camera;

// What a camera sees, drawn between (0, 0) and `size` of a picture whose y axis points up. Flat things, lines
// and shadows come first, then everything that stands, from back to front, and rain last. There is no depth
// for each pixel, so when two solids cut through each other, one is drawn whole. `light` multiplies the
// colours of solids that don't glow.
//
// The scenes are read only while this is created. After that several threads may paint it at once, each some
// of its rows.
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
  std::vector<Layer> layers_;  // The first layer lies at the bottom.
};

}  // namespace engine
