#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Starts the tutorial mission for a new player, with the hero and the companion that the content defines for
// it.
class LaunchFTUEMissionState final : public TessarinStateBase {
 protected:
  Transition GetTransition() override;
};

}  // namespace Tessarin
