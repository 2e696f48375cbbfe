#pragma once
#include "engine/scene/Component.h"

namespace engine {

// For the button that lies over the whole screen behind a hint. It is clicked as soon as the player touches it, and what
// he has touched behind it then gets his touch, unless the button still covers it, or he has only hit the background of a
// popup.
class Curtain : public Component {};

// Clicks the button, and returns true, if the topmost touched object belongs to a curtain.
bool liftCurtains(const std::vector<SceneObject*>& touched);

}  // namespace engine
