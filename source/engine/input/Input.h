#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

// Keys of the keyboard and buttons of a game pad. Escape is the back key of the device.
enum class Key : std::uint8_t {
  Escape,
  W,
  A,
  S,
  D,
  Q,
  E,
  R,
  F,
  Digit1,
  Digit2,
  Digit3,
  Space,
  Enter,
  Tab,
  LeftShift,
  Up,
  Down,
  Left,
  Right,

  PadSouth,
  PadEast,
  PadWest,
  PadNorth,
  PadUp,
  PadDown,
  PadLeft,
  PadRight,
  PadLeftShoulder,
  PadRightShoulder,
  PadLeftTrigger,
  PadRightTrigger,
  PadStart,
};

enum class Stick : std::uint8_t { Left, Right };

struct KeyChange {
  Key key = Key::Escape;
  bool down = false;
};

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
  static constexpr int mouseFinger = -1;  // The button of a mouse counts as this finger.

  static void touchDown(int finger, Vec2 point);
  static void touchMove(int finger, Vec2 point);
  static void touchUp(int finger);
  static void keyDown(Key key);
  static void keyUp(Key key);
  static void moveStick(Stick stick, Vec2 position);  // One that is longer than 1 is shortened.
  static void moveMouse(Vec2 point);
  static void turnWheel(Vec2 notches);  // Positive: y away from the player, x to the right.
  static void type(std::u32string_view characters);
  static constexpr char32_t backspace = '\b', enter = '\n';

  static bool wentDown(Key key);  // Whether the key was pressed in this frame, even if it is up again.
  static bool isHeld(Key key);
  static std::span<const KeyChange> keyChanges();  // Since the last frame, in their order.

  static std::span<const Touch> touches();  // The fingers that are down, the oldest first.
  // What the fingers did since the last frame, in its order. A short tap shows only here.
  static std::span<const TouchChange> touchChanges();

  static Vec2 stick(Stick stick);              // Zero at rest; y is up.
  static std::optional<Vec2> mousePosition();  // Empty until a mouse has moved.
  static Vec2 wheel();                         // Notches since the last frame.
  static std::u32string_view typed();          // Characters since the last frame.

  static inline bool multiTouch = false;  // When false, a finger is ignored while another one is down.
};

}  // namespace engine
