#pragma once
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {

struct SeenThroughFields {
  Color color{1, 1, 1, 0.6f};
};

// Nobody loses sight of what stands below its object: where scenery hides a part of it, that part's shape shows
// through in this colour.
class SeenThrough : public Component, public SeenThroughFields {};

}  // namespace engine
