#include "engine/canvas/Pointers.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Press.h"

namespace engine {
namespace {

struct State {
  bool enabled = true;
  bool interrupted = false;  // was switched off, and the presses of that moment haven't heard of it yet
  Pointers::Mode mode = Pointers::Mode::Unified;
  std::vector<Press> presses;
} state;

void endInterruptedPresses() {
  if (!std::exchange(state.interrupted, false)) return;
  for (Press& press : std::exchange(state.presses, {})) press.abandon();
}

void deliver(const TouchChange& change) {
  const auto press = std::ranges::find(state.presses, change.touch.finger, &Press::finger);
  if (change.kind == TouchChange::Kind::Down) {
    if (state.mode == Pointers::Mode::OnePerTouch || state.presses.empty())
      state.presses.emplace_back(change.touch);
  } else if (press == state.presses.end()) {
    return;
  } else if (change.kind == TouchChange::Kind::Move) {
    press->moveTo(change.touch.position);
  } else {
    press->lift();
    state.presses.erase(press);
  }
}

const LoopHook eachFrame(LoopPlace::PointerEvents, [] {
  endInterruptedPresses();
  for (const TouchChange& change : Input::touchChanges()) {
    if (state.enabled) deliver(change);
    endInterruptedPresses();
  }
});

const LoopHook atShutDown(LoopPlace::ShutDownStorage, [] { state = {}; });

}  // namespace

bool Pointers::enabled() { return state.enabled; }

void Pointers::setEnabled(bool enabled) {
  state.enabled = enabled;
  state.interrupted |= !enabled;
}

Pointers::Mode Pointers::mode() { return state.mode; }
void Pointers::setMode(Mode mode) { state.mode = mode; }

std::vector<SceneObject*> Pointers::hitTest(Vec2 point) {
  std::multimap<std::int32_t, SceneObject*> asDrawn;
  for (const Canvas* canvas : Canvas::outermost())
    for (const Graphic* graphic : canvas->object().findAllBelow<Graphic>())
      if (graphic->catches(point))
        asDrawn.emplace(graphic->canvas()->sortingLayerValue(), &graphic->object());
  std::vector<SceneObject*> hits;
  for (const auto& [layer, object] : asDrawn) hits.push_back(object);
  std::ranges::reverse(hits);
  return hits;
}

}  // namespace engine
