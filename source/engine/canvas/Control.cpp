#include "engine/canvas/Control.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Control, engine::Component, engine::ControlFields>;

namespace engine {

void Control::onCreated() { Rectangle::of(object()); }

bool Control::interactable() const { return interactable_ && CanvasGroup::effectOn(object()).interactable; }

}  // namespace engine
