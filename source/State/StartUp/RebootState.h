#pragma once
#include "State/TessarinTransitionStateBase.h"
#include "View/StartUp/BootView.h"

namespace Tessarin {

// The last state of a session, alone on the stack: the boot screen covers the tear-down. It never leaves.
class RebootState final : public TessarinTransitionStateBase<BootView> {};

}  // namespace Tessarin
