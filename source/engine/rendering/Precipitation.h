#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {

// Lengths are metres in the space of its object.
struct PrecipitationFields {
  std::int32_t count = 100;
  Vec3 size{10, 10, 10};    // The drops fill a box of this size around the object.
  Vec3 velocity{0, -5, 0};  // Metres in a second of game time.
  float trailSeconds = 0;   // Each drop is drawn as a line as long as its way in this time.
  float radius = 0.02f;
  Color color = Color::white;
};

// Rain, snow or drifting seeds. A drop that leaves the box enters it again at the other side. The display
// draws them over everything else in the world. They need no time while nothing is drawn.
class Precipitation : public Component, public PrecipitationFields {
 public:
  Vec3 dropAt(int index, double time) const;
};

}  // namespace engine
