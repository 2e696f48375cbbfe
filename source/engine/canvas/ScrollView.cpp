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
constexpr float springRate = 15;      // Per second. It is back from beyond an edge after some 0.4 seconds.

// Converts between how far the content moves and how far that scrolls it, in both directions.
Vec2 mirrored(Vec2 way) { return {-way.x, way.y}; }

// One direction of scrolling: the content can be scrolled from 0 to `range`.
struct Course {
  float range = 0;
  float most = 0;  // How far it gives way beyond an edge.

  float within(float place) const { return std::clamp(place, 0.0f, range); }

  // It follows the finger at half its speed beyond an edge, then ever more slowly.
  float dragged(float place, float way) const {
    if (range <= 0 || most <= 0) return 0;
    const float beyond = std::clamp(place - within(place), -0.95f * most, 0.95f * most);
    const float finger = within(place) + 2 * beyond / (1 - std::abs(beyond) / most) + way;
    const float pull = finger - within(finger);
    return within(finger) + pull / (2 + std::abs(pull) / most);
  }

  void glide(float& place, float& speed, float seconds) const {
    const float edge = within(place), beyond = place - edge;
    const bool pushesOut = (place <= 0 && speed < 0) || (place >= range && speed > 0);
    const bool comesBackByItself = beyond * speed < 0 && std::abs(speed) > springRate * std::abs(beyond);
    if (range <= 0) {
      place = speed = 0;
    } else if ((beyond == 0 && !pushesOut) || comesBackByItself) {
      speed *= std::pow(glideKeptAfterASecond, seconds);
      place += speed * seconds;
      // It ends this step at the edge; from there what is left of the speed takes it beyond.
      place = speed > 0 ? std::min(place, range) : std::max(place, 0.0f);
      if (std::abs(speed) < slowestGlide) speed = 0;
    } else {  // A spring that comes to rest without swinging.
      const float pace = speed + springRate * beyond, left = std::exp(-springRate * seconds);
      place = edge + std::clamp((beyond + pace * seconds) * left, -most, most);
      speed = (speed - springRate * pace * seconds) * left;
      if (std::abs(place - edge) >= 0.5f || std::abs(speed) >= springRate) return;
      place = edge;
      speed = 0;
    }
  }
};

Course courseAlong(float range, float window) { return {range, window / 3}; }

}  // namespace

void ScrollView::validate() {
  if (!content_ || !content_->object().parent()) throw NotFoundError("there is no content with a parent");
}

void ScrollView::onCreated() {
  if (SceneObject& window = viewport().object(); !window.find<Viewport>()) window.add<Viewport>();
}

void ScrollView::onEnabled() {
  beyond_ = {};
  scrollViews.add(*this);
}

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
  if ((velocity_ == Vec2{} && beyond_ == Vec2{}) || seconds <= 0) return;
  const Vec2 limit = range(), window = viewport().size();
  Vec2 to = place(), speed = mirrored(velocity_);
  if (horizontal_) courseAlong(limit.x, window.x).glide(to.x, speed.x, seconds);
  if (vertical_) courseAlong(limit.y, window.y).glide(to.y, speed.y, seconds);
  velocity_ = mirrored({horizontal_ ? speed.x : 0, vertical_ ? speed.y : 0});
  moveTo(to);
}

void ScrollView::onWheel(Vec2 notches) {
  velocity_ = {};
  // Most mice have one wheel, which must also move a row.
  const float sideways = vertical_ ? notches.x : notches.x - notches.y;
  scrollTo(scrolled() + Vec2{sideways, -notches.y} * unitsPerNotch);
}

void ScrollView::onDrag(const PointerEvent& event) {
  const Rectangle& frame = viewport();
  const Vec2 way = mirrored(frame.toLocal(event.position) - frame.toLocal(event.position - event.movement));
  const Vec2 limit = range(), window = frame.size(), from = place();
  moveTo({courseAlong(limit.x, window.x).dragged(from.x, way.x),
          courseAlong(limit.y, window.y).dragged(from.y, way.y)});
  dragged_ = dragged_.value_or(Vec2{}) + mirrored(place() - from);
}

Rectangle& ScrollView::viewport() const { return Rectangle::of(*content_->object().parent()); }

Vec2 ScrollView::place() const {
  constexpr Vec2 topLeft = fractionOf(Alignment::TopLeft);
  return mirrored(content_->rectInParent().pointAt(topLeft) - viewport().rect().pointAt(topLeft)) -
         restOfShortContent();
}

void ScrollView::moveTo(Vec2 place) {
  const Vec2 limit = range();
  const Vec2 inside{std::clamp(place.x, 0.0f, limit.x), std::clamp(place.y, 0.0f, limit.y)};
  beyond_ = {horizontal_ ? place.x - inside.x : 0, vertical_ ? place.y - inside.y : 0};
  scrollTo(inside);
}

Vec2 ScrollView::scrolled() const {
  const Vec2 at = place(), limit = range();
  // Rounding must not look like scrolling to those who listen.
  const auto inside = [](float place, float beyond, float range) {
    const float edge = beyond < 0 ? 0 : range;
    return beyond != 0 && std::abs(place - beyond - edge) < 0.01f ? edge : place - beyond;
  };
  return {inside(at.x, beyond_.x, limit.x), inside(at.y, beyond_.y, limit.y)};
}

Vec2 ScrollView::range() const {
  const Vec2 hidden = content_->rectInParent().size() - viewport().size();
  return {std::max(hidden.x, 0.0f), std::max(hidden.y, 0.0f)};
}

// Returns zero along an axis in which the content fills the viewport.
Vec2 ScrollView::restOfShortContent() const {
  if (!centersShortContent_) return {};
  const Vec2 tooLong = content_->rectInParent().size() - viewport().size();
  return Vec2{std::min(tooLong.x, 0.0f), std::min(tooLong.y, 0.0f)} / 2;
}

void ScrollView::scrollTo(Vec2 distance) {
  const Vec2 limit = range();
  const Vec2 inside{std::clamp(distance.x, 0.0f, limit.x), std::clamp(distance.y, 0.0f, limit.y)};
  const Vec2 way = inside + beyond_ - place();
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
