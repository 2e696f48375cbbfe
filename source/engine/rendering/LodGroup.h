#pragma once
#include "engine/rendering/Renderer.h"

namespace engine {

struct DetailLevel {
  // The fraction of the screen's height below which the next level replaces this one.
  float screenHeight = 0;
  List<Ref<Renderer>> renderers;
};

struct LodGroupFields {
  List<DetailLevel> levels;  // The most detailed one first.
};

// The levels of detail of one object. The display shows the first level at every distance.
class LodGroup : public Component, public LodGroupFields {
 public:
  // Whether the renderer belongs only to later levels of the group above it.
  static bool hides(const Renderer& renderer);
};

}  // namespace engine
