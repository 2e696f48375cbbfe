#pragma once
#include "engine/canvas/ButtonColors.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/Callable.h"

namespace engine {

struct ButtonFields {
  bool interactable_ = true;
  ButtonColors colors_;
  List<Binding> bindings_;
};

// Is tapped through a Graphic on its object or below it.
class Button : public Component, public PressListener, ButtonFields {
 public:
  Event<> onClicked;
  void removeAllListeners() { onClicked = {}; }  // the authored bindings stay

  // What a tap does, but also when it is not interactable: first the bindings, then everybody who listened when
  // the click began.
  void click();

  bool interactable() const;  // itself, and all groups above it
  void setInteractable(bool interactable) { interactable_ = interactable; }

 private:
  void onClick(const PointerEvent&) override;
};

}  // namespace engine
