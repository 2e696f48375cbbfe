/*
 * Puts the shared constants back to their defaults at shutdown.
 */
#include "Core/ActionModeGameConstants.h"

namespace Tessarin {

const LoopHook ActionModeGameConstants::atShutDown(LoopPlace::ShutDownServices, [] { Initialize({}); });

}  // namespace Tessarin
