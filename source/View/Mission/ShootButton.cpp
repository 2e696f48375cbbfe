/*
 * Tints the held button by whether the pointer is still over it, and turns each release into
 * either OnReleased or OnCancelled.
 */
#include "View/Mission/ShootButton.h"

template struct reflect::Class<Tessarin::ShootButton, engine::Button, Tessarin::ShootButtonFields>;

namespace Tessarin {

void ShootButton::SetIsPointerInsideButton(bool isInside) {
  _isPointerInsideButton = isInside;
  ButtonColors newColors = colors();
  newColors.pressed = isInside ? _validPressedColor : _invalidPressedColor;
  setColors(newColors);
}

void ShootButton::onPointerDown(const PointerEvent& event) {
  Button::onPointerDown(event);
  _isHeld = true;
  OnPressed();
}

void ShootButton::onPointerUp(const PointerEvent& event) {
  Button::onPointerUp(event);
  _isHeld = false;
  // The flag is taken afresh from the object under the pointer, because the next line picks the
  // event by it.
  SetIsPointerInsideButton(event.objectUnderPointer == &object());
  _isPointerInsideButton ? OnReleased() : OnCancelled();
}

}  // namespace Tessarin
