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

// What the player does with screen, keyboard and pads. Whoever plays calls the first group of functions at
// any time; the game reads the second group, which stays the same during a frame. Points are pixels from the
// bottom left corner of the screen.
class Input {
 public:
  static constexpr int mouseFinger = -1;  // The finger number of a mouse whose button is held.

  static void touchDown(int finger, Vec2 point);
  static void touchMove(int finger, Vec2 point);
  static void touchUp(int finger);
  static void keyDown(Key key);
  static void keyUp(Key key);
  static void moveStick(Stick stick, Vec2 position);  // A vector longer than 1 is shortened to 1.
  static void moveMouse(Vec2 point);
  // Positive values turn the wheel away from the player (y) and to the right (x).
  static void turnWheel(Vec2 notches);
  static void type(std::u32string_view characters);
  static constexpr char32_t backspace = '\b', enter = '\n';

  // Whether the key was pressed since the last frame, even if it has been released.
  static bool wentDown(Key key);
  static bool isHeld(Key key);
  static std::span<const KeyChange> keyChanges();  // The changes since the last frame, in their order.

  static std::span<const Touch> touches();  // The fingers that are down, the oldest first.
  // What the fingers did since the last frame, in order. A short tap may show only here.
  static std::span<const TouchChange> touchChanges();

  static Vec2 stick(Stick stick);              // Zero at rest; y is up.
  static std::optional<Vec2> mousePosition();  // Returns nullopt until a mouse has moved.
  static Vec2 wheel();                         // Notches since the last frame.
  static std::u32string_view typed();          // Characters since the last frame.

  static inline bool multiTouch = false;  // When false, further fingers are ignored while one is down.
};

}  // namespace engine
