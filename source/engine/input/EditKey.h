#pragma once

namespace engine {

// Keys that edit a text instead of typing a character. Input::type() takes them among the characters, in
// their order.
enum class EditKey : char32_t {
  Left = 0x110000,  // The first number behind the last Unicode character.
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
// Added while Shift is held: the key then selects the text that the caret passes.
inline constexpr char32_t selects = 0x100;

inline constexpr char32_t typedAs(EditKey key, bool selecting = false) {
  return static_cast<char32_t>(key) + (selecting ? selects : 0);
}

}  // namespace engine
