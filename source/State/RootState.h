#pragma once
#include "framework/HSM/State.h"

namespace Tessarin {

// The outermost state, on the stack as long as its session runs.
class RootState final : public State {};

}  // namespace Tessarin
