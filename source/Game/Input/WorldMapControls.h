#pragma once
#include "Game/Input/InputControls.h"

namespace Tessarin {

// Receives the start, the performance and the end of each action in the world map's action map.
class IWorldMapInputMapActions {
 public:
  virtual ~IWorldMapInputMapActions() = default;
  virtual void OnMousePress(const ActionEvent& context) = 0;
  virtual void OnMouseMove(const ActionEvent& context) = 0;
  virtual void OnTouchPress(const ActionEvent& context) = 0;
  virtual void OnTouchMove(const ActionEvent& context) = 0;
};

// The input actions of the world map: one finger, or the mouse.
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
