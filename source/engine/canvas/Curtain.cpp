#include "engine/canvas/Curtain.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Listeners.h"

template struct reflect::Class<engine::Curtain, engine::Component>;

namespace engine {

bool liftCurtains(const std::vector<SceneObject*>& touched) {
  SceneObject* listener = touched.empty() ? nullptr : nearestListening<PressListener>(touched.front());
  auto* button = listener && listener->find<Curtain>() ? listener->find<Button>() : nullptr;
  if (button) button->click();
  return button != nullptr;
}

}  // namespace engine
