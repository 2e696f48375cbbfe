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
