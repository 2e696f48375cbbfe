#pragma once

namespace Tessarin {

// Moves a doober: a small icon that flies across the screen, such as a reward on its way to its counter.
class IDooberTweener {
 public:
  virtual ~IDooberTweener() = default;
  virtual void PlayDoober() = 0;
  virtual void KillDoober() = 0;   // It stays where it is.
  virtual void ResetDoober() = 0;  // It goes back to its start.
};

}  // namespace Tessarin
