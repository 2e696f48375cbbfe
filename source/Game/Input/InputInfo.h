#pragma once
#include "engine/maths/Vec2.h"

namespace Tessarin {

enum class InputType { None, Keyboard, Gamepad, Mouse, FirstTouch, SecondTouch };

// The state of one of the two floating joysticks.
struct InputInfo {
  Tessarin::InputType InputType = Tessarin::InputType::None;  // What drives it; None while it is idle.
  // The positions are those of a stick, at most 1 long, and not pixels of the screen.
  bool IsNormalized = false;
  Vec2 StartPosition;  // The joystick's centre.
  // Where the centre is heading, after the input has moved beyond the joystick's radius.
  std::optional<Vec2> TargetedStartPosition;
  Vec2 MovePosition;  // The input's latest position. It is not set until the input first moves.
};

}  // namespace Tessarin
