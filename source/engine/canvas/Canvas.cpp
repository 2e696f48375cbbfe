#include "engine/canvas/Canvas.h"

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Canvas, engine::Component, engine::CanvasFields>;

namespace engine {
namespace {

EnabledList<Canvas> canvases;

}  // namespace

const LoopHook Canvas::followScreen(LoopPlace::Input, [] { canvases.forEach(&Canvas::fillScreen); });

const Canvas* Canvas::outer() const {
  const SceneObject* parent = object().parent();
  return parent ? parent->findAbove<Canvas>() : nullptr;
}

std::vector<Canvas*> Canvas::outermost() {
  std::vector<Canvas*> found;
  canvases.forEach([&](Canvas& canvas) {
    if (!canvas.outer()) found.push_back(&canvas);
  });
  return found;
}

std::int32_t Canvas::sortingLayerId() const {
  if (sortingLayer_) return *sortingLayer_;
  const Canvas* above = outer();
  return above ? above->sortingLayerId() : 0;
}

std::int32_t Canvas::sortingOrder() const {
  if (sortingOrder_) return *sortingOrder_;
  const Canvas* above = outer();
  return above ? above->sortingOrder() : 0;
}

std::vector<Graphic*> Canvas::graphicsAsDrawn(const std::function<bool(const Graphic&)>& test) {
  std::map<std::pair<std::int32_t, std::int32_t>, std::vector<Graphic*>> byDepth;
  for (const Canvas* top : outermost()) {
    for (Graphic* graphic : top->object().findAllBelow<Graphic>()) {
      if (!test(*graphic)) continue;
      const Canvas& canvas = *graphic->canvas();
      byDepth[{canvas.sortingLayerValue(), canvas.sortingOrder()}].push_back(graphic);
    }
  }
  std::vector<Graphic*> graphics;
  for (const auto& [depth, equals] : byDepth) graphics.insert(graphics.end(), equals.begin(), equals.end());
  return graphics;
}

float Canvas::scaleFactor() const {
  if (const Canvas* above = outer()) return above->scaleFactor();
  const Vec2 screen = pixelSize();
  const float factor = std::min(screen.x / referenceSize_.x, screen.y / referenceSize_.y);
  return factor > 0 && std::isfinite(factor) ? factor : 1;
}

Vec2 ScreenFrame::toLocal(Vec2 screenPoint) const {
  const Vec2 way = screenPoint - origin;
  const float area = x.x * y.y - x.y * y.x;
  return area == 0 ? Vec2{} : Vec2{way.x * y.y - way.y * y.x, x.x * way.y - x.y * way.x} / area;
}

const Canvas* Canvas::inWorldAround(const SceneObject& object) {
  const Canvas* top = nullptr;
  for (const Canvas* each = object.findAbove<Canvas>(); each; each = each->outer()) top = each;
  return top && top->space_ != CanvasSpace::Screen ? top : nullptr;
}

bool Canvas::isInView() const {
  if (space_ == CanvasSpace::Screen) return true;
  const Camera* camera = viewer();
  return camera && camera->sees(object()) && camera->worldToViewport(transform().position()).z > 0;
}

ScreenFrame Canvas::frameOf(const Transform& part) const {
  const Camera* camera = viewer();
  if (!camera) return {};
  const auto seen = [camera](Vec3 point) {
    const Vec3 onScreen = camera->worldToScreen(point);
    return Vec2{onScreen.x, onScreen.y};
  };
  const Vec2 pin = seen(transform().position());
  const auto toScreen = [&](Vec3 point) {
    if (space_ == CanvasSpace::World) return seen(part.toWorld(point));
    const Vec3 own = transform().toLocal(part.toWorld(point));
    return Vec2{std::round(pin.x), std::round(pin.y)} + Vec2{own.x, own.y} * scaleFactor();
  };
  // Measured over a widget's size: over one unit, rounding would make its scale tremble from frame to frame.
  constexpr float reach = 64;
  const auto axis = [&](Vec3 unit) {
    return (toScreen(unit * reach) - toScreen(unit * -reach)) / (2 * reach);
  };
  return {toScreen({}), axis(Vec3::right), axis(Vec3::up)};
}

void Canvas::onCreated() {
  Rectangle::of(object());
  fillScreen();
}

void Canvas::onEnabled() {
  canvases.add(*this);
  fillScreen();
}

void Canvas::onDisabled() { canvases.remove(*this); }

void Canvas::onParentChanged(Keep) {
  filledScreen_ = {};
  if (!ownPlacement_ || !outer()) return fillScreen();
  Rectangle& rectangle = Rectangle::of(object());
  rectangle.setSizeDelta(ownPlacement_->sizeDelta);
  rectangle.setAnchoredPosition(ownPlacement_->anchoredPosition);
  transform().setLocalScale(ownPlacement_->scale);
  ownPlacement_.reset();
}

void Canvas::fillScreen() {
  if (space_ != CanvasSpace::Screen) return;
  const Vec2 screen = pixelSize();
  if (std::exchange(filledScreen_, screen) == screen || outer()) return;
  const float factor = scaleFactor();
  Rectangle& rectangle = Rectangle::of(object());
  if (!ownPlacement_)
    ownPlacement_ = {rectangle.sizeDelta(), rectangle.anchoredPosition(), transform().localScale()};
  rectangle.setSize(screen / factor);
  const Vec2 pivot = scaled(screen, rectangle.pivot());
  transform().setPosition({pivot.x, pivot.y, 0});
  transform().setScale({factor, factor, factor});
}

}  // namespace engine
