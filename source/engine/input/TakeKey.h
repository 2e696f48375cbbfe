#pragma once
#include "engine/input/Input.h"

namespace engine {

// Like Input::wentDown(), but hides the press from everybody who asks later. For things that lie over the
// game; call it from a hook at LoopPlace::InputActions.
bool takeKey(Key key);

}  // namespace engine
