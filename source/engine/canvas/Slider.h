#pragma once
#include "engine/canvas/Control.h"
#include "engine/canvas/Rectangle.h"

namespace engine {

struct SliderFields {
  float minimum_ = 0;
  float maximum_ = 1;
  float value_ = 0;
  bool wholeNumbers_ = false;
  // Both may be null. The slider sets their anchors: the fill reaches from the start of its parent to the
  // value, and the knob stands there.
  Ref<Rectangle> fill_, knob_;
  Text sound_;  // The sound event that is posted for each value while the player drags.
};

// A number that the player sets by touching or dragging from left to right, along the knob's parent or,
// without a knob, along its own Rectangle.
class Slider : public Control, public DragListener, SliderFields {
 public:
  float maximum() const { return maximum_; }
  void setRange(float minimum, float maximum);  // A value outside it moves to the nearer end.

  float value() const { return value_; }
  float normalizedValue() const;  // From 0 at the minimum to 1 at the maximum.
  void setValue(float value);     // Is moved to the nearest value that it can have.
  void setValueSilently(float value);
  Event<float> onValueChanged;  // Raised inside the call that changes the value.

 protected:
  void validate() override;
  void onCreated() override;

 private:
  void onPointerDown(const PointerEvent& event) override { follow(event); }
  void onDrag(const PointerEvent& event) override { follow(event); }
  void follow(const PointerEvent& event);
  float nearestPossible(float value) const;
  void showValue() const;
};

}  // namespace engine
