#pragma once

namespace engine {

// What a keyboard does to a text beside typing it. Input::type() takes these between the characters, in their order.
enum class EditKey : char32_t {
  Left = 0x110000,  // Behind the last character that there is.
  Right,
  WordLeft,
  WordRight,
  Home,
  End,
  Delete,
  SelectAll,
  Copy,
  Cut,
  Paste
};
inline constexpr char32_t selects = 0x100;  // Added while Shift is held: the caret takes the selection along.

inline constexpr char32_t typedAs(EditKey key, bool selecting = false) {
  return static_cast<char32_t>(key) + (selecting ? selects : 0);
}

}  // namespace engine
