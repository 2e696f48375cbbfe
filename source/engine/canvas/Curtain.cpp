#include "engine/canvas/Curtain.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Listeners.h"

template struct reflect::Class<engine::Curtain, engine::Component>;

namespace engine {

void liftCurtains(const std::vector<SceneObject*>& touched) {
  SceneObject* listener = touched.empty() ? nullptr : nearestListening<PressListener>(touched.front());
  if (listener && listener->find<Curtain>())
    if (auto* button = listener->find<Button>()) button->click();
}

}  // namespace engine
