#pragma once
#include "engine/rendering/Renderer.h"

namespace engine {

struct DetailLevel {
  float screenHeight = 0;  // The fraction of the screen below which the next level would take over.
  List<Ref<Renderer>> renderers;
};

struct LodGroupFields {
  List<DetailLevel> levels;  // The most detailed one first.
};

// Levels of detail of one object. The display shows the first level at every distance.
class LodGroup : public Component, public LodGroupFields {
 public:
  // Whether the renderer belongs to a later level of the group above it, and not to the first one.
  static bool hides(const Renderer& renderer);
};

}  // namespace engine
