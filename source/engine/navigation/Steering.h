#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// Makes one agent steer around the others, so that a pack that chases one target doesn't merge into one heap.
// It changes only the agent's own step: nobody is pushed.
class Steering {
 public:
  struct Disc {
    Vec3 center;
    float radius = 0;
  };

  // Returns the step that the agent at `crowd[self]` takes in place of the planned one. It is not longer than
  // the planned one, and at least a quarter of it leads forward.
  Vec3 bend(Vec3 step, std::span<const Disc> crowd, std::size_t self, float seconds);
  void reset() { anchor_.reset(); }

 private:
  bool isStuck(Vec3 position, float seconds);

  std::optional<Vec3> anchor_;  // Where the agent last made progress.
  float secondsAtAnchor_ = 0;
};

}  // namespace engine
