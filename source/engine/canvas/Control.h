#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/scene/Component.h"

namespace engine {

struct ControlFields {
  bool interactable_ = true;
};

// Base of everything that the player operates by touching a Graphic on its object or below it. While it is
// not interactable, it still catches touches but does nothing.
class Control : public Component, public PressListener, ControlFields {
 public:
  bool interactable() const;  // True when the control and all groups above it are interactable.
  // Whether it is switched off itself, whatever the groups above it say. The display darkens it then.
  bool locked() const { return !interactable_; }
  void setInteractable(bool interactable) { interactable_ = interactable; }
  // Whether the display shows it pressed. Most controls look released while the finger drags or has left them.
  virtual bool pressed() const { return Pointers::isPressed(object()); }

 protected:
  void onCreated() override;
};

}  // namespace engine
