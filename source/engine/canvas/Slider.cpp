#include "engine/canvas/Slider.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Slider, engine::Control, engine::SliderFields>;

namespace engine {

void Slider::validate() {
  if (maximum_ < minimum_) throw ArgumentError("the maximum lies below the minimum");
  value_ = nearestPossible(value_);
}

float Slider::nearestPossible(float value) const {
  return std::max(minimum_, std::min(maximum_, wholeNumbers_ ? std::nearbyint(value) : value));
}

void Slider::setValue(float value) {
  value = nearestPossible(value);
  if (std::exchange(value_, value) != value) onValueChanged(value);
}

void Slider::follow(const PointerEvent& event) {
  if (!interactable()) return;
  const Rectangle& track = Rectangle::of(object());
  const Rect rect = track.rect();
  setValue(
      lerp(minimum_, maximum_, inverseLerp(rect.min().x, rect.max().x, track.toLocal(event.position).x)));
}

}  // namespace engine
