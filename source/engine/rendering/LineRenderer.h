#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

struct LineRendererFields {
  List<Vec3> points;
  bool worldSpace = true;  // When false, the points are in the object's own space.
  float width = 0.1f;      // Metres.
  float widthMultiplier = 1;
  Color startColor = Color::white, endColor = Color::white;
};

// A line through points of the world. It is drawn on top of tiles and discs, and under everything that stands.
class LineRenderer : public Component, public LineRendererFields {};

}  // namespace engine
