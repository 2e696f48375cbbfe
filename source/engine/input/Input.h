#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

enum class Key : std::uint8_t { Escape, W, A, S, D };  // Escape is the back key of the device

// What the player does. Whoever plays calls the first group at any time; the game sees it from the next frame
// on, and the same for the whole of that frame. Points are pixels from the bottom left corner of the screen.
class Input {
 public:
  static void touchDown(int finger, Vec2 point);
  static void touchMove(int finger, Vec2 point);
  static void touchUp(int finger);
  static void keyDown(Key key);
  static void keyUp(Key key);

  static bool wentDown(Key key);  // in this frame
  static bool isHeld(Key key);

  static inline bool multiTouch = false;  // otherwise only the first finger counts
};

}  // namespace engine
