#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Pointers.h"

namespace Tessarin {

// On the header of a group of buttons, which it hides and shows: all that stand below the header's parent, but for the
// header itself. The group begins hidden.
class ArtViewerSubMenu final : public Component {
 public:
  bool MenuIsHidden() const { return _menuIsHidden; }
  void ShowMenu() { SetButtonsActive(true); }
  void HideMenu() { SetButtonsActive(false); }
  void ToggleMenu() { SetButtonsActive(_menuIsHidden); }
  void RefreshSubMenuItems();

 protected:
  void onStart() override { RefreshSubMenuItems(); }

 private:
  void SetButtonsActive(bool isActive);

  std::vector<Ref<Button>> _buttons;
  bool _menuIsHidden = true;
};

// Whether a finger that is down began on this object.
class CanvasElementPressed final : public Component, public PressListener {
 public:
  bool IsPressed() const { return _isPressed; }

 private:
  void onPointerDown(const PointerEvent&) override { _isPressed = true; }
  void onPointerUp(const PointerEvent&) override { _isPressed = false; }

  bool _isPressed = false;
};

}  // namespace Tessarin
