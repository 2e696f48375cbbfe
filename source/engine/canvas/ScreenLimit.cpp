#include "engine/canvas/ScreenLimit.h"

#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::ScreenLimit, engine::Component>;

namespace engine {

void ScreenLimit::onCreated() { place_ = Rectangle::of(object()).anchoredPosition(); }

void ScreenLimit::arrange() {
  Rectangle& rectangle = Rectangle::of(object());
  rectangle.setAnchoredPosition(place_);
  moveInto(rectangle, Device::facts().safeArea);
}

void ScreenLimit::moveInto(Rectangle& rectangle, Rect area) {
  const Rect seen = rectangle.screenRect();
  if (seen.width <= 0 || seen.height <= 0) return;
  const auto shift = [](float low, float high, float lowest, float highest) {
    return low < lowest ? lowest - low : std::min(highest - high, 0.0f);
  };
  const Vec2 pixels{shift(seen.min().x, seen.max().x, area.min().x, area.max().x),
                    shift(seen.min().y, seen.max().y, area.min().y, area.max().y)};
  const Vec2 units = rectangle.rectInParent().size();
  rectangle.moveBy({pixels.x * units.x / seen.width, pixels.y * units.y / seen.height});
}

}  // namespace engine
