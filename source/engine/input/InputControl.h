#pragma once
#include "engine/input/Input.h"

namespace engine {

enum class InputDevice : std::uint8_t { None, Keyboard, Gamepad, Mouse, Touchscreen };

// The state of the devices at one moment within a frame. It applies the frame's changes from Input one at a
// time, so that a tap that is over before the frame begins still shows as a press and a release.
class DeviceState {
 public:
  // The first and the second finger on the screen, the finger that began a gesture, and the mouse.
  enum class Pointer : std::uint8_t { Touch0, Touch1, PrimaryTouch, Mouse };

  // Applies the changes since the last call, and calls `changed` after each. A pointer's position comes
  // before its press.
  void catchUp(const std::function<void()>& changed);

  bool isHeld(Key key) const { return heldKeys_ >> static_cast<int>(key) & 1; }
  Vec2 stick(Stick stick) const { return sticks_[static_cast<std::size_t>(stick)]; }
  Vec2 position(Pointer pointer) const { return pointers_[static_cast<std::size_t>(pointer)].position; }
  bool isPressed(Pointer pointer) const { return pointers_[static_cast<std::size_t>(pointer)].pressed; }

 private:
  struct Slot {
    std::optional<int> finger;  // A finger keeps its slot until it is lifted.
    Vec2 position;
    bool pressed = false;
  };
  Slot& slot(Pointer pointer) { return pointers_[static_cast<std::size_t>(pointer)]; }
  void assignSlots(int finger);
  void apply(const TouchChange& change, const std::function<void()>& changed);

  std::array<Slot, 4> pointers_;
  std::array<Vec2, 2> sticks_;
  std::uint64_t heldKeys_ = 0;
};

// One key, stick or pointer of a device, named by a path such as "<Gamepad>/leftStick". InputControl.cpp lists them.
struct InputControl {
  enum class Kind : std::uint8_t { Key, Stick, Position, Press };

  static const InputControl& at(std::string_view path);  // Throws NotFoundError.
  Vec2 read(const DeviceState& state) const;             // A button that is held returns (1, 0).

  std::string_view path;
  InputDevice device = InputDevice::None;
  Kind kind = Kind::Key;
  std::uint8_t index = 0;  // The Key, Stick or Pointer.
};

}  // namespace engine
