#pragma once

namespace player {

// Decides when to read the screen, because that searches all components and would take a good part of a
// fight's frame. It is due after a view has changed its state, and twice a second for texts that change in an
// open view.
class Glances {
 public:
  bool isDue();  // Returns true once for each occasion.

 private:
  std::optional<std::uint64_t> viewStateChanges_;
  double lastLook_ = 0;  // In real time.
};

}  // namespace player
