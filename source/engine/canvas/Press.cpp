#include "engine/canvas/Press.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Listeners.h"
#include "engine/canvas/ScrollView.h"

namespace engine {

// Stops the lists under the finger that glide. Returns whether that could be seen: such a touch must not also press
// a button.
static bool stopsGlide(const Ref<SceneObject>& object) {
  constexpr float slowestVisible = 100;  // Canvas units per second.
  bool isVisible = false;
  for (SceneObject* each = object.get(); each; each = each->parent())
    if (auto* list = each->find<ScrollView>()) {
      isVisible |= list->velocity().length() > slowestVisible;
      list->setVelocity({});
    }
  return isVisible;
}

SceneObject* chooseList(SceneObject* nearest, bool movesSideways, bool movesUpright) {
  constexpr float leastRange = 1;  // Less comes from rounding.
  if (!nearest || !nearest->find<ScrollView>()) return nearest;
  for (SceneObject* each = nearest; each; each = each->parent()) {
    const auto* list = each->find<ScrollView>();
    if (!list || !list->activeAndEnabled()) continue;
    const Vec2 range = list->range();
    if ((movesSideways && list->horizontal() && range.x > leastRange) ||
        (movesUpright && list->vertical() && range.y > leastRange))
      return each;
  }
  return nearest;
}

Press::Press(const Touch& touch, bool canPress)
    : event_{.pointerId = touch.finger, .position = touch.position, .pressPosition = touch.position} {
  lookUnderPointer();
  if (const auto& touched = event_.objectUnderPointer)
    for (const Canvas* canvas = touched->findAbove<Canvas>(); canvas; canvas = canvas->outer())
      event_.pressCamera = canvas->camera();
  dragged_ = nearestListening<DragListener>(event_.objectUnderPointer);
  if (!stopsGlide(dragged_) && canPress)
    pressed_ = nearestListening<PressListener>(event_.objectUnderPointer);
  tellListeners(pressed_, &PressListener::onPointerDown, event_);
}

void Press::lookUnderPointer() {
  const std::vector<SceneObject*> hits = Pointers::hitTest(event_.position);
  event_.objectUnderPointer = hits.empty() ? nullptr : hits.front();
  hover(nearestListening<HoverListener>(event_.objectUnderPointer));
}

void Press::hover(SceneObject* object) {
  if (hovered_ == object) return;
  tellListeners(std::exchange(hovered_, object), &HoverListener::onPointerLeave, event_);
  tellListeners(hovered_, &HoverListener::onPointerEnter, event_);
}

void Press::moveTo(Vec2 position) {
  event_.movement = position - std::exchange(event_.position, position);
  lookUnderPointer();
  if (!event_.dragging) {
    if (!dragged_ || distanceBetween(event_.pressPosition, position) < Pointers::dragThreshold) return;
    event_.dragging = true;
    const Vec2 way = position - event_.pressPosition;
    const bool isSideways = std::abs(way.x) > std::abs(way.y);
    dragged_ = chooseList(dragged_.get(), isSideways, !isSideways);
    tellListeners(dragged_, &DragListener::onBeginDrag, event_);
  }
  tellListeners(dragged_, &DragListener::onDrag, event_);
}

bool Press::clicksWhenLifted() const {
  return !event_.dragging && pressed_ &&
         pressed_ == nearestListening<PressListener>(event_.objectUnderPointer);
}

void Press::lift() {
  lookUnderPointer();  // something may have come between
  const bool clicks = clicksWhenLifted();
  abandon();
  if (clicks) tellListeners(pressed_, &PressListener::onClick, event_);
}

void Press::abandon() {
  event_.movement = {};
  tellListeners(pressed_, &PressListener::onPointerUp, event_);
  if (event_.dragging) tellListeners(dragged_, &DragListener::onEndDrag, event_);
  hover(nullptr);
}

}  // namespace engine
