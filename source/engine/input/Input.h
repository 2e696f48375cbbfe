#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

enum class Key : std::uint8_t { Escape, W, A, S, D };  // Escape is the back key of the device

struct Touch {
  int finger = 0;
  Vec2 position;
};

struct TouchChange {
  enum class Kind : std::uint8_t { Down, Move, Up };
  Kind kind = Kind::Down;
  Touch touch;
};

// What the player does. Whoever plays calls the first group at any time; the game sees it from the next frame
// on, and the same for the whole of that frame. Points are pixels from the bottom left corner of the screen.
class Input {
 public:
  static void touchDown(int finger, Vec2 point);
  static void touchMove(int finger, Vec2 point);
  static void touchUp(int finger);
  static void keyDown(Key key);
  static void keyUp(Key key);

  static bool wentDown(Key key);  // Whether the key was pressed in this frame, even if it is up again.
  static bool isHeld(Key key);

  static std::span<const Touch> touches();  // the fingers that are down, the oldest first
  // What the fingers did since the last frame, in its order. A short tap shows only here.
  static std::span<const TouchChange> touchChanges();

  static inline bool multiTouch = false;  // When false, a finger is ignored while another one is down.
};

}  // namespace engine
