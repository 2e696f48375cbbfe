#pragma once
#include "Game/Input/InputControls.h"

namespace Tessarin {

// Hears every action of the world map's input start, perform and cancel.
class IWorldMapInputMapActions {
 public:
  virtual ~IWorldMapInputMapActions() = default;
  virtual void OnMousePress(const ActionEvent& context) = 0;
  virtual void OnMouseMove(const ActionEvent& context) = 0;
  virtual void OnTouchPress(const ActionEvent& context) = 0;
  virtual void OnTouchMove(const ActionEvent& context) = 0;
};

// The one finger, or the mouse, that moves the world map.
class WorldMapControls : public InputControls {
 public:
  WorldMapControls();
  ActionMap& GetWorldMapInputMap() const { return GetMap(); }

  const ControlScheme& GetMouseScheme() const { return GetScheme("Mouse"); }
  const ControlScheme& GetTouchscreenScheme() const { return GetScheme("Touchscreen"); }

  void SetCallbacks(IWorldMapInputMapActions* receiver);

  InputAction& MousePress = GetMap().action("MousePress");
  InputAction& MouseMove = GetMap().action("MouseMove");
  InputAction& TouchPress = GetMap().action("TouchPress");
  InputAction& TouchMove = GetMap().action("TouchMove");
};

}  // namespace Tessarin
