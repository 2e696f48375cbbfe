#pragma once
#include "engine/canvas/Control.h"

namespace engine {

struct SliderFields {
  float minimum_ = 0;
  float maximum_ = 1;
  float value_ = 0;
  bool wholeNumbers_ = false;
};

// A number that the player sets by touching or dragging along its Rectangle, from left to right.
class Slider : public Control, public DragListener, SliderFields {
 public:
  float minimum() const { return minimum_; }
  float maximum() const { return maximum_; }
  float value() const { return value_; }
  void setValue(float value);   // Takes the nearest value that the slider allows.
  Event<float> onValueChanged;  // Raised inside the call that changes the value.

 protected:
  void validate() override;

 private:
  void onPointerDown(const PointerEvent& event) override { follow(event); }
  void onDrag(const PointerEvent& event) override { follow(event); }
  void follow(const PointerEvent& event);
  float nearestPossible(float value) const;
};

}  // namespace engine
