#include "engine/canvas/Button.h"

#include "engine/audio/Audio.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Button, engine::Control, engine::ButtonFields>;

namespace engine {

void Button::validate() {
  for (const Binding& binding : bindings_) binding.check();
}

void Button::click() {
  const Event<> listeners = onClicked;  // a binding that closes a popup takes them off
  for (const Binding& binding : bindings_) binding.call();
  listeners();
}

void Button::onClick(const PointerEvent&) {
  if (!interactable()) return;
  Audio::postEvent(sound_, &object());
  click();
}

}  // namespace engine
