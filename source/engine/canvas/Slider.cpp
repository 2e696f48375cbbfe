#include "engine/canvas/Slider.h"

#include "engine/audio/Audio.h"
#include "engine/canvas/Rectangle.h"
#include "engine/maths/Scalar.h"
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

void Slider::onCreated() {
  Control::onCreated();
  showValue();
}

void Slider::setRange(float minimum, float maximum) {
  if (maximum < minimum) throw ArgumentError("the maximum lies below the minimum");
  minimum_ = minimum;
  maximum_ = maximum;
  setValue(value_);
}

float Slider::normalizedValue() const { return inverseLerp(minimum_, maximum_, value_); }

void Slider::setValue(float value) {
  const float before = value_;
  setValueSilently(value);
  if (value_ != before) onValueChanged(value_);
}

void Slider::setValueSilently(float value) {
  value_ = nearestPossible(value);
  showValue();
}

void Slider::showValue() const {
  const float x = normalizedValue();
  if (fill_) fill_->setAnchors({0, 0}, {x, 1});
  if (knob_) knob_->setAnchors({x, 0.5f}, {x, 0.5f});
}

void Slider::follow(const PointerEvent& event) {
  if (!interactable()) return;
  const Rectangle& track = Rectangle::of(knob_ ? *knob_->object().parent() : object());
  const Rect rect = track.rect();
  const float before = value_;
  setValue(
      lerp(minimum_, maximum_, inverseLerp(rect.min().x, rect.max().x, track.toLocal(event.position).x)));
  if (value_ != before) Audio::postEvent(sound_, &object());
}

}  // namespace engine
