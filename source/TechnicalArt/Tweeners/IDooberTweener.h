#pragma once

namespace Tessarin {

// Moves a doober: a small icon that flies across the screen, such as a reward that flies to its counter.
class IDooberTweener {
 public:
  virtual ~IDooberTweener() = default;
  virtual void PlayDoober() = 0;
  virtual void KillDoober() = 0;   // The icon stays where it is.
  virtual void ResetDoober() = 0;  // Returns the icon to its start.
};

}  // namespace Tessarin
