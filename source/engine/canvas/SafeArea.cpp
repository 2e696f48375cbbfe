#include "engine/canvas/SafeArea.h"

#include "engine/camera/Camera.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::SafeArea, engine::Component>;

namespace engine {

void SafeArea::onEnabled() {
  Layout::onEnabled();
  arrange();
}

void SafeArea::arrange() {
  const auto anchorAt = [](Vec2 pixel) {
    const Vec2 fraction = Camera::screenToViewport(pixel);
    return Vec2{clamp01(fraction.x), clamp01(fraction.y)};
  };
  const Vec2 low = anchorAt(Device::facts().safeArea.min()), high = anchorAt(Device::facts().safeArea.max());
  Rectangle& rectangle = Rectangle::of(object());
  if (low != rectangle.anchorMin() || high != rectangle.anchorMax()) rectangle.setAnchors(low, high);
}

}  // namespace engine
