/*
 * Finds controls by their path and reads them from a DeviceState, which replays the frame's input
 * one change at a time. The callback passed to catchUp() runs after each step and sees the devices
 * as they were at that moment. Input keeps its change lists for the whole frame, so catchUp()
 * belongs once in each frame: a second call would replay the same changes.
 */
#include "engine/input/InputControl.h"

namespace engine {
namespace {

using DevicePointer = DeviceState::Pointer;

constexpr InputControl keyAt(std::string_view path, Key key) {
  const auto device = path.starts_with("<Gamepad>") ? InputDevice::Gamepad : InputDevice::Keyboard;
  return {path, device, InputControl::Kind::Key, static_cast<std::uint8_t>(key)};
}
constexpr InputControl stickAt(std::string_view path, Stick stick) {
  return {path, InputDevice::Gamepad, InputControl::Kind::Stick, static_cast<std::uint8_t>(stick)};
}
// The end of the path picks the kind: "/press" makes a button, and any other ending a position.
constexpr InputControl pointerAt(std::string_view path, DevicePointer pointer) {
  return {path, pointer == DevicePointer::Mouse ? InputDevice::Mouse : InputDevice::Touchscreen,
          path.ends_with("/press") ? InputControl::Kind::Press : InputControl::Kind::Position,
          static_cast<std::uint8_t>(pointer)};
}

// The table lives as long as the program, so references from at() and pointers to its entries stay
// valid.
constexpr InputControl knownControls[] = {
    keyAt("<Keyboard>/w", Key::W),
    keyAt("<Keyboard>/a", Key::A),
    keyAt("<Keyboard>/s", Key::S),
    keyAt("<Keyboard>/d", Key::D),
    keyAt("<Gamepad>/buttonSouth", Key::PadSouth),
    keyAt("<Gamepad>/buttonEast", Key::PadEast),
    keyAt("<Gamepad>/buttonWest", Key::PadWest),
    keyAt("<Gamepad>/buttonNorth", Key::PadNorth),
    keyAt("<Gamepad>/dpad/up", Key::PadUp),
    keyAt("<Gamepad>/dpad/down", Key::PadDown),
    keyAt("<Gamepad>/dpad/left", Key::PadLeft),
    keyAt("<Gamepad>/dpad/right", Key::PadRight),
    keyAt("<Gamepad>/leftShoulder", Key::PadLeftShoulder),
    keyAt("<Gamepad>/rightShoulder", Key::PadRightShoulder),
    keyAt("<Gamepad>/leftTrigger", Key::PadLeftTrigger),
    keyAt("<Gamepad>/rightTrigger", Key::PadRightTrigger),
    stickAt("<Gamepad>/leftStick", Stick::Left),
    stickAt("<Gamepad>/rightStick", Stick::Right),
    pointerAt("<Mouse>/position", DevicePointer::Mouse),
    pointerAt("<Mouse>/press", DevicePointer::Mouse),
    pointerAt("<Touchscreen>/touch0/position", DevicePointer::Touch0),
    pointerAt("<Touchscreen>/touch0/press", DevicePointer::Touch0),
    pointerAt("<Touchscreen>/touch1/position", DevicePointer::Touch1),
    pointerAt("<Touchscreen>/touch1/press", DevicePointer::Touch1),
    pointerAt("<Touchscreen>/primaryTouch/position", DevicePointer::PrimaryTouch),
    pointerAt("<Touchscreen>/primaryTouch/press", DevicePointer::PrimaryTouch),
};

}  // namespace

const InputControl& InputControl::at(std::string_view path) {
  const auto* found = std::ranges::find(knownControls, path, &InputControl::path);
  if (found == std::end(knownControls))
    throw NotFoundError("there is no control \"" + std::string(path) + '"');
  return *found;
}

Vec2 InputControl::read(const DeviceState& state) const {
  // A button lies on the x axis, which is where InputAction::Source::read() looks for each of its
  // four keys.
  const auto button = [](bool held) { return Vec2{held ? 1.0f : 0.0f, 0}; };
  switch (kind) {
    case Kind::Key: return button(state.isHeld(static_cast<Key>(index)));
    case Kind::Stick: return state.stick(static_cast<Stick>(index));
    case Kind::Position: return state.position(static_cast<DevicePointer>(index));
    case Kind::Press: return button(state.isPressed(static_cast<DevicePointer>(index)));
  }
  return {};
}

// Replays all touches, then all keys, so the order between a touch and a key is lost. Sticks and
// the free mouse follow in one step, and `changed` runs at least once even when nothing happened.
void DeviceState::catchUp(const std::function<void()>& changed) {
  for (const TouchChange& change : Input::touchChanges()) apply(change, changed);
  for (const KeyChange& change : Input::keyChanges()) {
    // The key's number is its bit: W is 1 and gives 2. PadStart is 32, so the 1 must be 64 bits
    // wide before the shift, and Key has room for 64 entries.
    const std::uint64_t bit = std::uint64_t{1} << static_cast<int>(change.key);
    heldKeys_ = change.down ? heldKeys_ | bit : heldKeys_ & ~bit;
    changed();
  }
  sticks_ = {Input::stick(Stick::Left), Input::stick(Stick::Right)};
  // While the button is held, the mouse moves as a finger through the touch changes. Before the
  // first movement the old position is kept.
  if (Slot& mouse = slot(Pointer::Mouse); !mouse.pressed)
    mouse.position = Input::mousePosition().value_or(mouse.position);
  changed();
}

void DeviceState::assignSlots(int finger) {
  if (finger == Input::mouseFinger) {
    slot(Pointer::Mouse).finger = finger;
    return;
  }
  Slot &first = slot(Pointer::Touch0), &second = slot(Pointer::Touch1);
  // Must come before a touch slot is filled. If fingers 5 and 7 go down, 5 takes Touch0 and
  // PrimaryTouch, and 7 takes Touch1. If 5 is lifted and 9 lands, 9 gets Touch0 but isn't primary,
  // because 7 is still down.
  if (!first.finger && !second.finger) slot(Pointer::PrimaryTouch).finger = finger;
  // With both slots taken, `free` is the second one and stays as it is: a third finger gets no
  // slot.
  if (Slot& free = first.finger ? second : first; !free.finger) free.finger = finger;
}

void DeviceState::apply(const TouchChange& change, const std::function<void()>& changed) {
  const int finger = change.touch.finger;
  if (change.kind == TouchChange::Kind::Down) assignSlots(finger);
  // One finger can own two slots, a touch and the primary one, so the loops don't stop at the
  // first match.
  for (Slot& each : pointers_)
    if (each.finger == finger) each.position = change.touch.position;
  changed();
  if (change.kind == TouchChange::Kind::Move) return;

  for (Slot& each : pointers_) {
    if (each.finger != finger) continue;
    each.pressed = change.kind == TouchChange::Kind::Down;
    // Frees the slot for the next finger. The position stays readable after the release.
    if (!each.pressed) each.finger.reset();
  }
  changed();
}

}  // namespace engine
