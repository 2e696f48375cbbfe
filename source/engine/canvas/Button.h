#pragma once
#include "engine/canvas/ButtonColors.h"
#include "engine/canvas/Control.h"
#include "engine/scene/Callable.h"

namespace engine {

struct ButtonFields {
  ButtonColors colors_;
  List<Binding> bindings_;
  Text sound_;  // The sound event that a tap posts.
};

class Button : public Control, ButtonFields {
 public:
  Event<> onClicked;
  void removeAllListeners() { onClicked = {}; }  // Authored bindings stay.

  // Does what a tap does, even while the button is not interactable: it calls the bindings first, then the
  // listeners that were there when the click began.
  void click();

  const ButtonColors& colors() const { return colors_; }
  void setColors(const ButtonColors& colors) { colors_ = colors; }

 protected:
  void validate() override;

 private:
  void onClick(const PointerEvent&) override;
};

}  // namespace engine
