#pragma once
#include "engine/maths/Vec2.h"

namespace Tessarin {

enum class InputType { None, Keyboard, Gamepad, Mouse, FirstTouch, SecondTouch };

// The state of one of the two virtual joysticks.
struct InputInfo {
  // The input that controls the joystick, or None.
  Tessarin::InputType InputType = Tessarin::InputType::None;
  // Whether the positions are those of a stick, with a length of at most 1, instead of pixels on the screen.
  bool IsNormalized = false;
  Vec2 StartPosition;  // The joystick's centre.
  // The position to which the centre is moving, because the input has left the joystick's radius.
  std::optional<Vec2> TargetedStartPosition;
  Vec2 MovePosition;  // The latest position of the input.
};

}  // namespace Tessarin
