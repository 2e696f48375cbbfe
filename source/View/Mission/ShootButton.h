#pragma once
#include "engine/canvas/Button.h"

namespace Tessarin {

struct ShootButtonFields {
  // What the pressed button is tinted with while the finger is over it, and while it has slid off.
  Color _validPressedColor{0, 1, 0};
  Color _invalidPressedColor{1, 0, 0};
};

// Tells when the player holds and lets go of it. A finger that is lifted beside it cancels the shot.
class ShootButton final : public Button, public HoverListener, ShootButtonFields {
 public:
  Event<> OnPressed, OnReleased, OnCancelled;

  bool IsPointerInsideButton() const { return _isPointerInsideButton; }
  void SetIsPointerInsideButton(bool isInside);
  bool pressed() const override { return _isHeld; }  // Also true while the finger has slid off.

 private:
  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerEnter(const PointerEvent&) override { SetIsPointerInsideButton(true); }
  void onPointerLeave(const PointerEvent&) override { SetIsPointerInsideButton(false); }

  bool _isPointerInsideButton = false;
  bool _isHeld = false;
};

}  // namespace Tessarin
