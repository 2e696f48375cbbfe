#pragma once
#include "engine/canvas/ButtonColors.h"
#include "engine/canvas/Control.h"
#include "engine/scene/Callable.h"

namespace engine {

struct ButtonFields {
  ButtonColors colors_;
  List<Binding> bindings_;
  Text sound_;  // The event that a tap posts.
};

class Button : public Control, ButtonFields {
 public:
  Event<> onClicked;
  void removeAllListeners() { onClicked = {}; }  // The authored bindings stay.

  // What a tap does, but also when it is not interactable: first the bindings, then everybody who listened when
  // the click began.
  void click();

  const ButtonColors& colors() const { return colors_; }
  void setColors(const ButtonColors& colors) { colors_ = colors; }

 protected:
  void validate() override;

 private:
  void onClick(const PointerEvent&) override;
};

}  // namespace engine
