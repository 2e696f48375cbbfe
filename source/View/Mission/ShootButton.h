#pragma once
#include "engine/canvas/Button.h"

namespace Tessarin {

struct ShootButtonFields {
  // Tints of the pressed button while the finger is on it, and while the finger has moved off it.
  Color _validPressedColor{0, 1, 0};
  Color _invalidPressedColor{1, 0, 0};
};

// Reports when the player presses and releases it. Lifting the finger outside the button cancels the shot.
class ShootButton final : public Button, public HoverListener, ShootButtonFields {
 public:
  Event<> OnPressed, OnReleased, OnCancelled;

  bool IsPointerInsideButton() const { return _isPointerInsideButton; }
  void SetIsPointerInsideButton(bool isInside);
  bool pressed() const override { return _isHeld; }  // Also true while the finger has moved off the button.

 private:
  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerEnter(const PointerEvent&) override { SetIsPointerInsideButton(true); }
  void onPointerLeave(const PointerEvent&) override { SetIsPointerInsideButton(false); }

  bool _isPointerInsideButton = false;
  bool _isHeld = false;
};

}  // namespace Tessarin
