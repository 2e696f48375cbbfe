#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// Bends the steps of one agent around the others, so that a pack that chases one target doesn't run as one heap. It
// only ever changes the agent's own step: nobody is pushed.
class Steering {
 public:
  struct Disc {
    Vec3 center;
    float radius = 0;
  };

  // The step that the agent at `crowd[self]` takes in place of the planned one. It is no longer than that one, and
  // keeps at least a quarter of it forward.
  Vec3 bend(Vec3 step, std::span<const Disc> crowd, std::size_t self, float seconds);
  void reset() { anchor_.reset(); }

 private:
  bool isStuck(Vec3 position, float seconds);

  std::optional<Vec3> anchor_;  // Where it stood when it had last made progress.
  float secondsAtAnchor_ = 0;
};

}  // namespace engine
