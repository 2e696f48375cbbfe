#include "engine/canvas/ScrollView.h"

#include "engine/canvas/Viewport.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::ScrollView, engine::Component, engine::ScrollViewFields>;

namespace engine {
namespace {

// Between how far the content moves and how far that scrolls it, in both directions.
Vec2 mirrored(Vec2 way) { return {-way.x, way.y}; }

}  // namespace

void ScrollView::validate() {
  if (!content_ || !content_->object().parent()) throw NotFoundError("there is no content with a parent");
}

void ScrollView::onCreated() {
  if (SceneObject& window = viewport().object(); !window.find<Viewport>()) window.add<Viewport>();
}

void ScrollView::onLateUpdate() {
  if (content_) scrollTo(scrolled());  // either size may have changed
}

void ScrollView::onDrag(const PointerEvent& event) {
  const Rectangle& window = viewport();
  scrollTo(scrolled() +
           mirrored(window.toLocal(event.position) - window.toLocal(event.position - event.movement)));
}

Rectangle& ScrollView::viewport() const { return Rectangle::of(*content_->object().parent()); }

Vec2 ScrollView::scrolled() const {
  constexpr Vec2 topLeft = fractionOf(Alignment::TopLeft);
  return mirrored(content_->rectInParent().pointAt(topLeft) - viewport().rect().pointAt(topLeft));
}

Vec2 ScrollView::range() const {
  const Vec2 hidden = content_->rectInParent().size() - viewport().size();
  return {std::max(hidden.x, 0.0f), std::max(hidden.y, 0.0f)};
}

void ScrollView::scrollTo(Vec2 distance) {
  const Vec2 limit = range();
  const Vec2 way =
      Vec2{std::clamp(distance.x, 0.0f, limit.x), std::clamp(distance.y, 0.0f, limit.y)} - scrolled();
  content_->moveBy(mirrored({horizontal_ ? way.x : 0, vertical_ ? way.y : 0}));
}

Vec2 ScrollView::normalizedPosition() const {
  const Vec2 distance = scrolled(), limit = range();
  return {inverseLerp(0, limit.x, distance.x), 1 - inverseLerp(0, limit.y, distance.y)};
}

void ScrollView::setNormalizedPosition(Vec2 position) {
  scrollTo(scaled(range(), {position.x, 1 - position.y}));
}

}  // namespace engine
