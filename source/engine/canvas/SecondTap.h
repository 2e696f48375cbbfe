#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/SceneObject.h"

// A player who taps twice means what he saw at his first tap. What has come to stand there since then, as when a
// screen has closed or a list has closed up, must not take the second one. It can still be dragged.
namespace engine {

// Whether a touch there would press nothing for that reason: it comes within half a second of another one in the same place,
// and reaches another canvas. Where several fingers count, as in a fight, every touch does.
bool isSecondTap(Vec2 place);

// For what changes within a canvas. If the player's last touch was on the object, another one in the same place does
// nothing for half a second, as long as it would reach the object.
void ignoreSecondTap(SceneObject& changed);

// For what a tap has only put away, such as a hint, so that the next tap in the same place presses what lay under it.
void forgetLastTap();

}  // namespace engine
