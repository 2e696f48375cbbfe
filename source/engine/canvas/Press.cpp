#include "engine/canvas/Press.h"

#include "engine/canvas/Canvas.h"

namespace engine {
namespace {

template <class Listener>
bool listens(Component* component) {
  return component->activeAndEnabled() && dynamic_cast<Listener*>(component);
}

template <class Listener>
SceneObject* nearestListening(const Ref<SceneObject>& start) {
  SceneObject* object = start.get();
  while (object && std::ranges::none_of(object->findAll<Component>(), listens<Listener>))
    object = object->parent();
  return object;
}

template <class Listener>
void tell(const Ref<SceneObject>& object, void (Listener::*callback)(const PointerEvent&),
          const PointerEvent& event) {
  if (!object) return;
  for (Component* component : object->findAll<Component>()) {
    try {
      if (listens<Listener>(component)) (dynamic_cast<Listener&>(*component).*callback)(event);
    } catch (...) {
      logError(std::current_exception(), "a touch on \"" + object->name() + "\" failed", component);
    }
  }
}

}  // namespace

Press::Press(const Touch& touch)
    : event_{.pointerId = touch.finger, .position = touch.position, .pressPosition = touch.position} {
  lookUnderPointer();
  if (const auto& touched = event_.objectUnderPointer)
    for (const Canvas* canvas = touched->findAbove<Canvas>(); canvas; canvas = canvas->outer())
      event_.pressCamera = canvas->camera();
  pressed_ = nearestListening<PressListener>(event_.objectUnderPointer);
  dragged_ = nearestListening<DragListener>(event_.objectUnderPointer);
  tell(pressed_, &PressListener::onPointerDown, event_);
}

void Press::lookUnderPointer() {
  const std::vector<SceneObject*> hits = Pointers::hitTest(event_.position);
  event_.objectUnderPointer = hits.empty() ? nullptr : hits.front();
}

void Press::moveTo(Vec2 position) {
  event_.movement = position - std::exchange(event_.position, position);
  lookUnderPointer();
  if (!event_.dragging) {
    if (distanceBetween(event_.pressPosition, position) < Pointers::dragThreshold) return;
    event_.dragging = true;
    tell(dragged_, &DragListener::onBeginDrag, event_);
  }
  tell(dragged_, &DragListener::onDrag, event_);
}

void Press::lift() {
  lookUnderPointer();  // something may have come between
  const bool clicks =
      !event_.dragging && pressed_ == nearestListening<PressListener>(event_.objectUnderPointer);
  abandon();
  if (clicks) tell(pressed_, &PressListener::onClick, event_);
}

void Press::abandon() {
  event_.movement = {};
  tell(pressed_, &PressListener::onPointerUp, event_);
  if (event_.dragging) tell(dragged_, &DragListener::onEndDrag, event_);
}

}  // namespace engine
