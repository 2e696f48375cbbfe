#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// These two states do nothing. They only tell the state around them that something is done.

// Inside the MissionState: the mission is over.
class MissionDoneState final : public TessarinStateBase {};

// Inside the WorldMapState: a mission was chosen.
class MissionLaunchSetupDoneState final : public TessarinStateBase {};

}  // namespace Tessarin
