#include "engine/canvas/ScrollView.h"

#include "engine/canvas/Viewport.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::ScrollView, engine::Component, engine::ScrollViewFields>;

namespace engine {
namespace {

EnabledList<ScrollView> scrollViews;

constexpr float glideKeptAfterASecond = 0.135f;
constexpr float slowestGlide = 5;     // Units per second.
constexpr float unitsPerNotch = 160;  // Of the wheel.

// Between how far the content moves and how far that scrolls it, in both directions.
Vec2 mirrored(Vec2 way) { return {-way.x, way.y}; }

}  // namespace

void ScrollView::validate() {
  if (!content_ || !content_->object().parent()) throw NotFoundError("there is no content with a parent");
}

void ScrollView::onCreated() {
  if (SceneObject& window = viewport().object(); !window.find<Viewport>()) window.add<Viewport>();
}

void ScrollView::onEnabled() { scrollViews.add(*this); }

void ScrollView::onDisabled() {
  scrollViews.remove(*this);
  velocity_ = {};
  dragged_.reset();
}

bool ScrollView::notifyOfChanges() {
  bool changed = false;
  scrollViews.forEach([&](ScrollView& view) {
    if (!view.content_ || view.object().beingDestroyed()) return;
    const Standing now{view.scrolled(), view.range()};
    if (std::exchange(view.notified_, now) == now) return;
    changed = true;
    view.onValueChanged.callAll(view.normalizedPosition());
  });
  return changed;
}

void ScrollView::onLateUpdate() {
  if (!content_) return;
  const float seconds = Loop::unscaledDelta();
  if (dragged_ && seconds > 0) velocity_ = std::exchange(*dragged_, {}) / seconds;
  if (!dragged_) glide(seconds);
  scrollTo(scrolled());  // Either size may have changed.
}

void ScrollView::glide(float seconds) {
  if (velocity_ == Vec2{} || seconds <= 0) return;
  velocity_ *= std::pow(glideKeptAfterASecond, seconds);
  velocity_ = moveContent(velocity_ * seconds) / seconds;  // An edge takes the speed away.
  if (velocity_.length() < slowestGlide) velocity_ = {};
}

Vec2 ScrollView::moveContent(Vec2 way) {
  const Vec2 before = scrolled();
  scrollTo(before + mirrored(way));
  return mirrored(scrolled() - before);
}

void ScrollView::onWheel(Vec2 notches) {
  velocity_ = {};
  // Most mice have one wheel, which must also move a row.
  const float sideways = vertical_ ? notches.x : notches.x - notches.y;
  moveContent(Vec2{-sideways, -notches.y} * unitsPerNotch);
}

void ScrollView::onDrag(const PointerEvent& event) {
  const Rectangle& window = viewport();
  const Vec2 way = window.toLocal(event.position) - window.toLocal(event.position - event.movement);
  dragged_ = dragged_.value_or(Vec2{}) + moveContent(way);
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
  velocity_ = {};
  scrollTo(scaled(range(), {position.x, 1 - position.y}));
}

}  // namespace engine
