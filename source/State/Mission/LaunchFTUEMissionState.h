#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Sends a new player into the tutorial mission, with the hero and the companion that the content gives him for it.
class LaunchFTUEMissionState final : public TessarinStateBase {
 protected:
  Transition GetTransition() override;
};

}  // namespace Tessarin
