#pragma once

namespace engine {

// What the player does.
class Input {
 public:
  static inline bool multiTouch = false;  // otherwise only the first finger counts
};

}  // namespace engine
