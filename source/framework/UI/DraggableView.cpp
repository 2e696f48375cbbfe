/*
 * Moves or resizes a panel with the pointer that began the drag, and clamps its position after
 * each step. onBeginDrag() chooses between moving and resizing for the whole drag, and the later
 * handlers ignore other pointers. onUpdate() clamps again when the screen size changes, for
 * example by rotation.
 */
#include "framework/UI/DraggableView.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"

template struct reflect::Class<Aldoran::UI::DraggableView, engine::Component,
                               Aldoran::UI::DraggableViewFields>;

namespace Aldoran::UI {
namespace {

Vec2 GetScreenSize() {
  return {static_cast<float>(Device::facts().screenWidth), static_cast<float>(Device::facts().screenHeight)};
}

// When a panel is too large for the screen, its left and bottom edges stay visible.
float ClampLowerFirst(float value, float lower, float upper) {
  // std::clamp() isn't allowed when the bounds cross. With lower = 50 and upper = 30, this gives
  // 50.
  return std::max(std::min(value, upper), lower);
}

}  // namespace

void DraggableView::onStart() { _canvas = object().findAbove<Canvas>(); }

void DraggableView::onUpdate() {
  if (std::exchange(_screenSize, GetScreenSize()) != GetScreenSize()) ClampView();
}

float DraggableView::GetScaleFactor() const { return _canvas ? _canvas->scaleFactor() : 1; }

void DraggableView::ClampView() {
  if (!_canvas) return;
  const Rect canvas = Rectangle::of(_canvas->object()).rect();
  const Rect panel = Rectangle::of(object()).rect();
  const Rect safeArea = Device::facts().safeArea;
  const Vec2 unitsPerPixel{canvas.width / GetScreenSize().x, canvas.height / GetScreenSize().y};
  const Vec2 scale{transform().localScale().x, transform().localScale().y};
  // The bounds are for the panel's origin, not for its edges. Take a canvas from -500 to 500 on a
  // screen 2000 pixels wide, a safe area from pixel 100 and an unscaled panel whose rect begins at
  // -100: the lower x is -500 + 50 + 100 = -350, which puts the left edge at -450.
  const Vec2 lower = canvas.min() + scaled(safeArea.min(), unitsPerPixel) - scaled(panel.min(), scale);
  const Vec2 upper = canvas.min() + scaled(safeArea.max(), unitsPerPixel) - scaled(panel.max(), scale);

  const Vec3 position = transform().localPosition();
  transform().setLocalPosition({ClampLowerFirst(position.x, lower.x, upper.x),
                                ClampLowerFirst(position.y, lower.y, upper.y), position.z});
}

void DraggableView::onBeginDrag(const PointerEvent& event) {
  if (_dragPointerId) return;
  _dragPointerId = event.pointerId;
  const Rectangle& panel = Rectangle::of(object());
  const Vec2 corner = panel.toScreen(panel.rect().pointAt({1, 0}));
  // The radius is in canvas units and the distance in pixels: with a scale factor of 2, the corner
  // reacts within 40 pixels.
  _isResizing = Resizeable &&
                distanceBetween(event.pressPosition, corner) <= GetScaleFactor() * kResizeableCornerRadius;
}

void DraggableView::onDrag(const PointerEvent& event) {
  if (event.pointerId != _dragPointerId) return;
  if (_isResizing)
    Resize(event.movement / GetScaleFactor());
  else
    transform().setPosition(transform().position() + Vec3{event.movement.x, event.movement.y, 0});
  ClampView();
}

void DraggableView::onEndDrag(const PointerEvent& event) {
  if (event.pointerId == _dragPointerId) _dragPointerId.reset();
}

// The top left corner stays in place.
void DraggableView::Resize(Vec2 movement) {
  Rectangle& panel = Rectangle::of(object());
  const Vec2 before = panel.size(), screen = GetScreenSize();
  // MaxSize is applied after MinSize and wins when they conflict. Since y points up, dragging down
  // is a negative movement and increases the height.
  const Vec2 after{std::min({MaxSize.x, screen.x, std::max(MinSize.x, before.x + movement.x)}),
                   std::min({MaxSize.y, screen.y, std::max(MinSize.y, before.y - movement.y)})};
  panel.setSize(after);
  // With the pivot in the middle, growing by 40 x 20 shifts the panel by (20, -10).
  panel.setAnchoredPosition(panel.anchoredPosition() + scaled(after - before, panel.pivot() - Vec2{0, 1}));
  OnResize();
}

}  // namespace Aldoran::UI
