#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// These two only mark that something is done, for the state around them to go on.

// In the MissionState: the mission is over.
class MissionDoneState final : public TessarinStateBase {};

// In the WorldMapState: a mission is chosen.
class MissionLaunchSetupDoneState final : public TessarinStateBase {};

}  // namespace Tessarin
