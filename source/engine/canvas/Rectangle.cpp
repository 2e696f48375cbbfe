#include "engine/canvas/Rectangle.h"

#include "engine/canvas/Canvas.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Rectangle, engine::Component, engine::RectangleFields>;

namespace engine {
namespace {

Vec2 flat(Vec3 point) { return {point.x, point.y}; }
Vec3 spatial(Vec2 point) { return {point.x, point.y, 0}; }
Rect rectAt(Vec2 corner, Vec2 size) { return {corner.x, corner.y, size.x, size.y}; }

bool holdsRectangles(const SceneObject& object) {
  for (int i = 0; i < object.childCount(); ++i)
    if (object.child(i).find<Rectangle>()) return true;
  return false;
}

}  // namespace

Rectangle& Rectangle::of(SceneObject& object) {
  if (auto* present = object.find<Rectangle>()) return *present;
  auto& added = object.add<Rectangle>();
  added.setAnchors({0, 0}, {1, 1});
  return added;
}

void Rectangle::validate() {
  if (align_) anchorMin_ = anchorMax_ = pivot_ = fractionOf(*align_);
  if (stretch_ == Stretch::Width || stretch_ == Stretch::Both) anchorMin_.x = 0, anchorMax_.x = 1;
  if (stretch_ == Stretch::Height || stretch_ == Stretch::Both) anchorMin_.y = 0, anchorMax_.y = 1;
}

void Rectangle::onCreated() {
  // An object that only holds others together must hand the room of its own parent on to them.
  if (SceneObject* parent = object().parent(); parent && parent->findAbove<Canvas>()) of(*parent);
  followAnchors();
}

void Rectangle::onParentChanged(Keep keep) {
  if (keep == Keep::World) origin_ = presentOrigin();
  followAnchors();
}

// ---- Size

Rect Rectangle::parentRect() const {
  const SceneObject* parent = object().parent();
  const auto* outer = parent ? parent->find<Rectangle>() : nullptr;
  return outer ? outer->rect() : Rect{};
}

Vec2 Rectangle::anchorSpan() const {
  return anchorMin_ == anchorMax_ ? Vec2{} : scaled(parentRect().size(), anchorMax_ - anchorMin_);
}

Vec2 Rectangle::size() const { return anchorSpan() + size_; }

Rect Rectangle::rect() const {
  const Vec2 whole = size();
  return rectAt(-scaled(whole, pivot_), whole);
}

void Rectangle::setSize(Vec2 size) { setSizeDelta(size - anchorSpan()); }

void Rectangle::setSizeDelta(Vec2 delta) {
  if (delta == size_) return;
  size_ = delta;
  followAnchors();
}

// ---- Place

void Rectangle::setAnchors(Vec2 min, Vec2 max) {
  anchorMin_ = min;
  anchorMax_ = max;
  followAnchors();
}

Vec2 Rectangle::presentOrigin() const {
  return parentRect().pointAt(anchorMin_ + scaled(anchorMax_ - anchorMin_, pivot_));
}

void Rectangle::followAnchors() {
  const Vec2 before = std::exchange(origin_, presentOrigin());
  transform().setLocalPosition(transform().localPosition() + spatial(origin_ - before));
  for (int i = 0; i < object().childCount(); ++i) {
    SceneObject& child = object().child(i);
    if (auto* inner = child.find<Rectangle>())
      inner->followAnchors();
    else if (holdsRectangles(child) && child.findAbove<Canvas>())
      of(child);  // It was created elsewhere, and has come to a canvas only now.
  }
}

Vec2 Rectangle::anchoredPosition() const { return flat(transform().localPosition()) - origin_; }

void Rectangle::setAnchoredPosition(Vec2 position) {
  position += origin_;
  transform().setLocalPosition({position.x, position.y, transform().localPosition().z});
}

Rect Rectangle::rectInParent() const {
  const Vec2 whole = scaled(size(), flat(transform().localScale()));
  return rectAt(flat(transform().localPosition()) - scaled(whole, pivot_), whole);
}

void Rectangle::moveBy(Vec2 distance) {
  constexpr float unseen = 1e-3f;  // rounding must not keep a layout moving for ever
  if (distance.length() > unseen)
    transform().setLocalPosition(transform().localPosition() + spatial(distance));
}

// ---- On the screen

Vec2 Rectangle::toLocal(Vec2 screenPoint) const {
  if (const Canvas* canvas = Canvas::inWorldAround(object()))
    return canvas->frameOf(transform()).toLocal(screenPoint);
  return flat(transform().toLocal(spatial(screenPoint)));
}

Vec2 Rectangle::toScreen(Vec2 localPoint) const {
  if (const Canvas* canvas = Canvas::inWorldAround(object()))
    return canvas->frameOf(transform()).toScreen(localPoint);
  return flat(transform().toWorld(spatial(localPoint)));
}

std::array<Vec3, 4> Rectangle::worldCorners() const {
  const Rect own = rect();
  const auto corner = [&](Vec2 fraction) { return transform().toWorld(spatial(own.pointAt(fraction))); };
  return {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
}

Rect Rectangle::screenRect() const {
  auto corners = worldCorners();
  if (Canvas::inWorldAround(object()))
    for (Vec3& corner : corners) corner = spatial(toScreen(flat(transform().toLocal(corner))));
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec3::x);
  const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec3::y);
  return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

// The first test is for a rectangle that is scaled to nothing, where every point would be the pivot.
bool Rectangle::contains(Vec2 screenPoint) const {
  return screenRect().contains(screenPoint) && rect().contains(toLocal(screenPoint));
}

}  // namespace engine
