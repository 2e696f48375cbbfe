#pragma once
#include "engine/input/Input.h"

namespace engine {

// The same as Input::wentDown(), and nobody after this sees the press. For what lies over the game, from a hook at
// LoopPlace::InputActions.
bool takeKey(Key key);

}  // namespace engine
