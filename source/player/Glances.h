#pragma once

namespace player {

// Reading the screen walks through every component, which would take a good part of a fight's frame. This tells
// when it is worth it: after a view has changed its state, and twice a second for texts that change in an open view.
class Glances {
 public:
  bool isDue();  // Answers true once for each occasion.

 private:
  std::optional<std::uint64_t> viewStateChanges_;
  double lastLook_ = 0;  // Seconds of real time.
};

}  // namespace player
