#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Pointers.h"

namespace Tessarin {

// Stands on the header of a group of buttons, which it shows and hides. The group is everything below the
// header's parent except the header itself. It is hidden at first.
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

// Whether a finger that is down now has touched this object first.
class CanvasElementPressed final : public Component, public PressListener {
 public:
  bool IsPressed() const { return _isPressed; }

 private:
  void onPointerDown(const PointerEvent&) override { _isPressed = true; }
  void onPointerUp(const PointerEvent&) override { _isPressed = false; }

  bool _isPressed = false;
};

}  // namespace Tessarin
