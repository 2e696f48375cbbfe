#pragma once

namespace Tessarin {

// Shows what characters say to the player.
class IDialogManager {
 public:
  virtual ~IDialogManager() = default;
  virtual void ReleaseDialogAssets() = 0;  // Also ends a running dialogue.
};

}  // namespace Tessarin
