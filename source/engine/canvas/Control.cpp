#include "engine/canvas/Control.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Control, engine::Component, engine::ControlFields>;

namespace engine {

void Control::onCreated() { Rectangle::of(object()); }

bool Control::interactable() const {
  const CanvasGroupFields group = CanvasGroup::effectOn(object());
  return interactable_ && group.interactable &&
         group.alpha > 0;  // Nobody means to press what has faded away.
}

}  // namespace engine
