#pragma once

namespace Tessarin {

// Shows what characters say to the player.
class IDialogManager {
 public:
  virtual ~IDialogManager() = default;
  virtual void ReleaseDialogAssets() = 0;  // and ends the dialogue that runs
};

}  // namespace Tessarin
