#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/scene/Component.h"

namespace engine {

struct ControlFields {
  bool interactable_ = true;
};

// Base of what the player works, through a Graphic on its object or below it. While it is not interactable it
// still takes the touches, and does nothing.
class Control : public Component, public PressListener, ControlFields {
 public:
  bool interactable() const;  // True when the control and all groups above it are interactable.
  bool locked() const { return !interactable_; }  // By its own switch. The display darkens it then.
  void setInteractable(bool interactable) { interactable_ = interactable; }
  // Whether the display shows it pressed. A finger that drags has let go of most controls.
  virtual bool pressed() const { return Pointers::isPressed(object()); }

 protected:
  void onCreated() override;
};

}  // namespace engine
