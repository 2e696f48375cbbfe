#include "engine/canvas/Pointers.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Listeners.h"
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

void deliverWheel() {
  const std::optional<Vec2> mouse = Input::mousePosition();
  if (!mouse || Input::wheel() == Vec2{}) return;
  const std::vector<SceneObject*> hits = Pointers::hitTest(*mouse);
  if (!hits.empty())
    tellListeners(nearestListening<WheelListener>(hits.front()), &WheelListener::onWheel, Input::wheel());
}

const LoopHook eachFrame(LoopPlace::PointerEvents, [] {
  endInterruptedPresses();
  for (const TouchChange& change : Input::touchChanges()) {
    if (state.enabled) deliver(change);
    endInterruptedPresses();
  }
  if (state.enabled) deliverWheel();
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

bool Pointers::isPressed(const SceneObject& object) {
  return std::ranges::any_of(state.presses, [&](const Press& press) { return press.holds(object); });
}

std::vector<SceneObject*> Pointers::hitTest(Vec2 point) {
  std::vector<SceneObject*> hits;
  for (const Graphic* graphic :
       Canvas::graphicsAsDrawn([&](const Graphic& each) { return each.catches(point); }))
    hits.push_back(&graphic->object());
  std::ranges::reverse(hits);
  return hits;
}

}  // namespace engine
