#pragma once
#include "State/TessarinTransitionStateBase.h"
#include "View/StartUp/BootView.h"

namespace Tessarin {

// The last state of a session, alone on the stack. The boot screen covers the end of the session. This state
// has no transition.
class RebootState final : public TessarinTransitionStateBase<BootView> {};

}  // namespace Tessarin
