#include "engine/canvas/Pointers.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Listeners.h"
#include "engine/canvas/Press.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/SecondTap.h"
#include "engine/canvas/Viewport.h"

namespace engine {
namespace {

struct State {
  bool enabled = true;
  bool interrupted = false;  // was switched off, and the presses of that moment haven't heard of it yet
  Pointers::Mode mode = Pointers::Mode::Unified;
  std::vector<Press> presses;
  Vec2 lastPlace;         // of a touch that counted
  double lastTapEnd = 0;  // how long another one in the same place is taken for its second half
  Ref<Canvas> lastCanvas;
  Ref<SceneObject> changed;  // see ignoreSecondTap()
  double changedUntil = 0;
} state;

constexpr double kDoubleTap = 0.5;  // seconds

void endInterruptedPresses() {
  if (!std::exchange(state.interrupted, false)) return;
  for (Press& press : std::exchange(state.presses, {})) press.abandon();
}

bool isPartOf(const SceneObject& object, const SceneObject* whole) {
  const SceneObject* each = &object;
  while (each && each != whole) each = each->parent();
  return each != nullptr;
}

const SceneObject* listenerAt(Vec2 place) {
  const std::vector<SceneObject*> hits = Pointers::hitTest(place);
  return hits.empty() ? nullptr : nearestListening<PressListener>(hits.front());
}

void rememberTap(Vec2 place) {
  const SceneObject* listener = listenerAt(place);
  if (!listener) return;
  state.lastPlace = place;
  state.lastTapEnd = Loop::exactRealTime() + kDoubleTap;
  state.lastCanvas = listener->findAbove<Canvas>();
}

void deliver(const TouchChange& change) {
  const auto press = std::ranges::find(state.presses, change.touch.finger, &Press::finger);
  if (change.kind == TouchChange::Kind::Down) {
    if (state.mode == Pointers::Mode::Unified && !state.presses.empty()) return;
    const bool counts = !isSecondTap(change.touch.position);
    if (counts) rememberTap(change.touch.position);
    state.presses.emplace_back(change.touch, /*canPress=*/counts);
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
  if (hits.empty()) return;
  SceneObject* nearest = nearestListening<WheelListener>(hits.front());
  tellListeners(chooseList(nearest, /*movesSideways=*/true, /*movesUpright=*/true), &WheelListener::onWheel,
                Input::wheel());
}

// A control that is smaller than a fingertip takes the touches close beside it, too.
struct Nearby {
  const Graphic* graphic = nullptr;
  Vec2 nearestPoint;  // Inside the control.
  float distance = 0;
};

std::optional<Nearby> controlBeside(const Graphic& graphic, Vec2 point) {
  constexpr float fingertip = 112;  // 7 mm in canvas units, on a phone with a screen of 150 mm by 68 mm.
  if (!graphic.activeAndEnabled() || !graphic.object().find<Control>() || !graphic.canvas())
    return std::nullopt;
  const Rect area = graphic.rectangle().screenRect();
  const float reach = fingertip * graphic.canvas()->scaleFactor() / 2;
  const Vec2 way = point - area.center();
  const Vec2 half = area.size() / 2;
  if (std::min(half.x, half.y) < 1 || std::abs(way.x) > std::max(half.x, reach) ||
      std::abs(way.y) > std::max(half.y, reach))
    return std::nullopt;
  const Vec2 inside = half - Vec2{0.5f, 0.5f};
  const Vec2 nearest =
      area.center() + Vec2{std::clamp(way.x, -inside.x, inside.x), std::clamp(way.y, -inside.y, inside.y)};
  if (!graphic.catches(nearest) || Viewport::cutsOff(graphic.object(), point)) return std::nullopt;
  return Nearby{&graphic, nearest, distanceBetween(nearest, point)};
}

// Whether a touch on the object is meant for another listener beside the control, and not for one that it lies on.
bool belongsToANeighbour(SceneObject& object, const Graphic& control) {
  const SceneObject* listener = nearestListening<PressListener>(&object);
  if (!listener) return false;
  const auto* rectangle = listener->find<Rectangle>();
  if (!rectangle) return false;
  const Rect around = rectangle->screenRect(), area = control.rectangle().screenRect();
  return !around.contains(area.min()) || !around.contains(area.max() - Vec2{1, 1});
}

bool isUncovered(const Nearby& nearby) {
  const std::vector<Graphic*> graphics =
      Canvas::graphicsAsDrawn([&](const Graphic& each) { return each.catches(nearby.nearestPoint); });
  return !graphics.empty() && nearestListening<PressListener>(&graphics.back()->object()) ==
                                  nearestListening<PressListener>(&nearby.graphic->object());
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

bool isSecondTap(Vec2 place) {
  const double now = Loop::exactRealTime();
  if (state.mode == Pointers::Mode::OnePerTouch || now >= std::max(state.lastTapEnd, state.changedUntil) ||
      distanceBetween(place, state.lastPlace) >= Camera::screenSize().y / 20)
    return false;
  const SceneObject* listener = listenerAt(place);
  if (!listener) return false;
  return (now < state.lastTapEnd && listener->findAbove<Canvas>() != state.lastCanvas.get()) ||
         (now < state.changedUntil && state.changed && isPartOf(*listener, state.changed.get()));
}

void ignoreSecondTap(SceneObject& changed) {
  if (!Rectangle::of(changed).screenRect().contains(state.lastPlace)) return;
  state.changed = &changed;
  state.changedUntil = Loop::exactRealTime() + kDoubleTap;
}

void forgetLastTap() { state.lastTapEnd = 0; }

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
  std::optional<Nearby> nearest;
  for (const Graphic* graphic : Canvas::graphicsAsDrawn(
           [&](const Graphic& each) { return each.catches(point) || controlBeside(each, point); })) {
    if (graphic->catches(point)) {
      hits.push_back(&graphic->object());
      nearest.reset();  // Something lies over the place beside it.
    } else if (hits.empty() || !belongsToANeighbour(*hits.back(), *graphic)) {
      const std::optional<Nearby> nearby = controlBeside(*graphic, point);
      if (!nearest || nearby->distance <= nearest->distance) nearest = nearby;
    }
  }
  if (nearest && isUncovered(*nearest)) hits.push_back(&nearest->graphic->object());
  std::ranges::reverse(hits);
  return hits;
}

}  // namespace engine
